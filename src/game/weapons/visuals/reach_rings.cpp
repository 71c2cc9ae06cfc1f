#include "game/weapons/visuals/reach_rings.h"

#include "engine/core/time.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/base/mesh_utils.h"
#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/play/level_exit.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {
constexpr int kSides = 80;
constexpr float kLightBeyond = 1.1f;  // factor on the radius of the drone's ring, for the light around it
constexpr float kGrowth = 5;          // of the hero's ring, metres a second

bool HasCircle(const WeaponVisual& visual) {
    switch (RemoteConfigInitter::RangeCircleMode) {
        case RangeCircleMode::ForAll:
            return true;
        case RangeCircleMode::OnlyForRanged:
            return visual.Ranged() || visual.hasCircle;
        case RangeCircleMode::OnlyForLongRange:
            return visual.hasCircle;
    }
    throw OutOfRangeError("rangeCircleMode");
}
}  // namespace

void WeaponRadiusSimple::SetRadius(float metres) {
    radius = metres;
    GetComponent<MeshRenderer>()->SetMesh(MeshUtils::GetSimpleRing(radius - width, radius, kSides));
    Show(true);
}

void WeaponRadiusSimple::Show(bool visible) { GetComponent<MeshRenderer>()->SetEnabled(visible); }

void WeaponRadiusShower::OnStarted() {
    AttackerModule& attacker = *AttackerModule::instance;
    attacker.EventWeaponChanged.Add<&WeaponRadiusShower::OnWeaponChanged>(this);
    if (LevelExit::current) LevelExit::current->EventPlayerEnterStarted.Add<&WeaponRadiusShower::Hide>(this);
    OnWeaponChanged(attacker.Weapon());
}

void WeaponRadiusShower::OnWeaponChanged(WeaponGameplayController* weapon) {
    weapon_ = weapon;
    if (weapon) weapon->EventModified.Add<&WeaponRadiusShower::Refresh>(this);
    Refresh();
}

void WeaponRadiusShower::Refresh() {
    const auto* visual = weapon_ ? weapon_->GetComponent<WeaponVisual>() : nullptr;
    shown_ = !gone_ && visual && HasCircle(*visual);
    ShowAboveFloor();
    if (!shown_) return;
    fov->obstacleMask = weapon_->IsRanged() ? masks::kWalls : masks::kWallsAndGlass;
    fov->Init(weapon_->GetDistance(), 360);
}

void WeaponRadiusShower::Hide() {
    gone_ = true;
    Refresh();
}

// The area doesn't turn with the hero, and shrinks when he sneaks.
void WeaponRadiusShower::OnLateFrame() {
    Object().SetRotation(kNoRotation);
    ShowAboveFloor();
    if (shown_ && weapon_)
        fov->SetDistance(MoveTowards(fov->ViewRadius(), weapon_->GetDistance(), kGrowth * Time::Delta()));
}

void WeaponRadiusShower::ShowAboveFloor() {
    const PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get();
    fov->renderer->SetEnabled(shown_ && Object().Position().y > 0 && !(hero && hero->Dead()));
}

void WeaponRadiusDrone::SetRadius(float radius) {
    ring->width = 0.1f;
    ring->SetRadius(radius);
    ring->Show(radius > 0);
    if (!fov) return;
    fov->renderer->SetEnabled(radius > 0);
    if (radius > 0) fov->Init(radius * kLightBeyond, 360);
}

}  // namespace game
