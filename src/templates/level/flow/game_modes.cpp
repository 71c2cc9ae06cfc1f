#include "templates/level/flow/game_modes.h"

#include "engine/scene/scene.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/level/flow/boss_mode.h"
#include "game/level/flow/default_modes.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/level/flow/gem_rush_mode.h"
#include "game/level/flow/hostages_mode.h"
#include "game/level/flow/mini_boss_mode.h"
#include "game/level/flow/shop_mode.h"
#include "game/level/flow/stealth_mode.h"
#include "game/level/intros/intros.h"
#include "templates/enemies/bosses/bosses.h"

namespace game {
namespace {

void AddBossIntro(Scene& scene) {
    BossFightIntro& intro = scene.Create("Boss intro").AddComponent<BossFightIntro>([](BossFightIntro& made) {
        made.toxicBossID = kBossToxic.id;
        made.iceBossID = kBossIce.id;
    });
    for (BossFightController* fight : scene.FindAll<BossFightController>())
        fight->playIntro = [&intro, fight](std::function<void()> onEnd) {
            intro.EventIntroEnd.Add(fight, std::move(onEnd));
            intro.InitAndStart();
        };
}

}  // namespace

void AddGameModes(Scene& scene, GameModeController& controller) {
    AddBossIntro(scene);
    auto gemRush = std::make_unique<GameModeGemRush2>(GameModeType::GemRush);
    gemRush->gemRushIntro = &scene.Create("Gem rush intro").AddComponent<GemRushIntro>();

    auto& modes = controller.gameModes;
    modes.push_back(std::make_unique<GameModeDefault>(GameModeType::Default));
    modes.push_back(std::make_unique<GameModeBoss>(GameModeType::Boss));
    modes.push_back(std::make_unique<GameModeMiniBoss>(GameModeType::MiniBoss));
    modes.push_back(std::make_unique<GameModeHostages>(GameModeType::Hostages));
    modes.push_back(std::make_unique<GameModeStealth>(GameModeType::Stealth));
    modes.push_back(std::make_unique<GameModeEventBoss>(GameModeType::EventBoss));
    modes.push_back(std::move(gemRush));
    for (const GameModeType shop : {GameModeType::Shop, GameModeType::ShopStealth, GameModeType::EventShop})
        modes.push_back(std::make_unique<GameModeShop>(shop));
}

}  // namespace game
