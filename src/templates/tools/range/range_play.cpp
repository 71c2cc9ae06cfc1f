#include "templates/tools/range/range_play.h"

#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/character_fx.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/economy/heroes/hero_skin.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/player/inventory/player_hero_loadout.h"
#include "templates/weapons/hero_attack.h"
#include "templates/weapons/weapon_kinds.h"

namespace game {
namespace {
constexpr float kLiesFor = 1.5f;  // seconds of game time until the hero gets up again
}

void RangePlay::OnStarted() {
    PlayerHeroLoadout::instance->InitHero(true);
    PlayerStatsHandler::instance->EventDeath.Add<&RangePlay::OnDeath>(this);
    controls_.AllowMovement();
    Gameplay::going = Gameplay::begun = true;
    Gameplay::EventStarted();
}

void RangePlay::OnDestroyed() { Gameplay::going = Gameplay::begun = false; }

void RangePlay::OnDeath() {
    SingletonTimer::AddTimer(kLiesFor, this, [] {
        PlayerStatsHandler::instance->Revive();
        Character::instance->Fx().PlayRevive();
    });
}

void RangePlay::ShowNextHero() {
    const auto heroes = HeroTypeExtensions::All().subspan(1);  // the first is kNoHero
    shown_ = (shown_ + 1) % static_cast<int>(heroes.size());
    const HeroType hero = heroes[static_cast<size_t>(shown_)];
    HeroSkins().GetSkinFromType(hero, false).SetWithoutWeapon(Character::instance->SkinHost());
    GiveWeapon(DefaultWeaponOf(hero));
}

void RangePlay::DropCrate() {
    const SceneObject& hero = Character::instance->Object();
    SceneObject& crate = Object().Scene()->Create("crate");
    crate.SetPosition(hero.Position() + hero.Forward() * 1.5f + kUp * 3.0f);
    (*ThingCatalogue::Shared().Find("crate"))(crate, {});
}

}  // namespace game
