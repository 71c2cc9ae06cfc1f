#include "templates/range/range_play.h"

#include "engine/scene/world.h"
#include "framework/level/layout/thing_catalogue.h"
#include "framework/player/character/character.h"
#include "framework/player/character/character_fx.h"
#include "framework/player/character/player_stats_handler.h"
#include "framework/player/inventory/player_hero_loadout.h"
#include "framework/timer_service.h"
#include "templates/heroes/hero_looks.h"

namespace game {
namespace {
constexpr float kLiesFor = 1.5f;  // scaled seconds
}

void RangePlay::OnStarted() {
    PlayerHeroLoadout::instance->InitHero(false);
    PlayerStatsHandler::instance->EventDeath.Add<&RangePlay::OnDeath>(this);
    controls_.AllowMovement();
}

void RangePlay::OnDeath() {
    SingletonTimer::AddTimer(kLiesFor, this, [] {
        PlayerStatsHandler::instance->Revive();
        Character::instance->Fx().PlayRevive();
    });
}

void RangePlay::ShowNextHero() {
    const auto heroes = HeroTypeExtensions::All().subspan(1);  // the first is none
    shown_ = (shown_ + 1) % static_cast<int>(heroes.size());
    HeroSkins()
        .GetSkinFromType(heroes[static_cast<size_t>(shown_)], false)
        .SetWithoutWeapon(Character::instance->SkinHost());
}

void RangePlay::DropCrate() {
    const SceneObject& hero = Character::instance->Object();
    SceneObject& crate = Object().Scene()->Create("crate");
    crate.SetPosition(hero.Position() + hero.Forward() * 1.5f + kUp * 3.0f);
    (*ThingCatalogue::Shared().Find("crate"))(crate, {});
}

}  // namespace game
