#include "game/modes/mech/mech_target.h"

#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

MechTarget& MechTarget::AddTo(Mech& mech, const MechHijackConfig& config, const MechShootingStart& start) {
    mech.body->SetEnabled(true);
    return mech.Object().AddComponent<MechTarget>([&](MechTarget& target) {
        target.config_ = &config;
        target.shootingStart_ = &start;
        target.hitBone_ = mech.hitBone;
    });
}

Vec3 MechTarget::Position() const { return Object().Position(); }

Vec3 MechTarget::Velocity() const { return shootingStart_->startAnchor->Forward() * config_->MoveSpeed; }

}  // namespace game
