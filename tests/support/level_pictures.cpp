#include "support/level_pictures.h"

#include <cstdlib>

#include "engine/render/camera.h"
#include "engine/render/render_system.h"
#include "engine/scene/world.h"
#include "engine/window/window.h"
#include "game/base/hierarchy_ext.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/projectiles/projectile.h"

namespace game {
namespace {
constexpr int kBetweenLooks = 5;  // ticks

bool IsInPicture(Vec3 place) {
    const Vec3 seen = Camera::Main()->WorldToViewportPoint(place);
    return seen.z > 0 && seen.x > 0.02f && seen.x < 0.98f && seen.y > 0.02f && seen.y < 0.98f;
}

int HowMuchGoesOn() {
    constexpr int kCalm = 1, kAngry = 4, kShot = 3;
    int goingOn = 0;
    for (const EnemyFSM* enemy : Find<EnemyFSM>())
        if (!enemy->Died() && IsInPicture(enemy->Position())) goingOn += enemy->IsAggroed() ? kAngry : kCalm;
    for (const ConstantDirectionProjectile* shot : Find<ConstantDirectionProjectile>())
        if (shot->Launched && IsInPicture(shot->Object().Position())) goingOn += kShot;
    return goingOn;
}

void Save(const std::string& file) {
    static const Window window({.width = 540, .height = 960});
    World::Current().SetDrawPart(1);
    World::Current().System<RenderSystem>().Draw();
    window.ReadPicture().Save(file);
}
}  // namespace

void LevelPictures::Take(const std::string& level, float seconds) {
    static const char *const folder = std::getenv("FAIR_PICTURES"), *const film = std::getenv("FAIR_FILM");
    if (!folder || Time::Tick() % kBetweenLooks != 0) return;
    const std::string file = std::string(folder) + "/" + level;
    const int tenths = film ? std::atoi(film) : 0;
    if (const int number = tenths > 0 ? static_cast<int>(seconds * 10) / tenths : 0;
        number > filmed_[level]) {
        filmed_[level] = number;
        Save(file + "_" + std::to_string(1000 + number) + ".png");  // so that names sort
    }
    const int goingOn = HowMuchGoesOn();
    if (goingOn <= busiest_[level]) return;
    busiest_[level] = goingOn;
    Save(file + ".png");
}

}  // namespace game
