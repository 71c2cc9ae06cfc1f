#include "game/player/perks/armor_scale_perk.h"

#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "game/character/player_stats_handler.h"
#include "game/character/skin_host.h"
#include "game/core/types/hero_type.h"
#include "game/economy/heroes/hero_manager.h"

namespace game {
namespace {
constexpr float kGrowth = 3;  // change of part_ in a second, at most

PlayerStatsHandler& Wearer() { return *PlayerStatsHandler::instance; }

void SetArmorMax(float armorMax) {
    Wearer().SetArmorMax(armorMax);
    Wearer().AddHealthArmor(0, 0);  // cuts the armour down to the new maximum
}
float ArmorPart() { return Wearer().Armor() / Wearer().ArmorMax(); }
}  // namespace

void EngageArmorAndScalePerk::OnTake() {
    const HeroType hero = HeroManager::GetSelected();
    if (hero != HeroType::outfit_blackgoo || body_) return;
    body_ = &Wearer().Object().AddComponent<ArmorScaledBody>([&](ArmorScaledBody& body) {
        body.armorCoefficient = armorCoefficient;
        body.scales = HeroManager::instance->IsMaster(hero) ? masterScales : normalScales;
    });
}

void EngageArmorAndScalePerk::OnRemove() {
    if (body_) body_->End();
    body_ = nullptr;
}

void ArmorScaledBody::OnCreated() {
    startArmorMax_ = Wearer().ArmorMax();
    SetArmorMax(startArmorMax_ * armorCoefficient);
    part_ = ArmorPart();
    Wearer().EventDeath.Add<&ArmorScaledBody::End>(this);
}

void ArmorScaledBody::End() {
    if (!Enabled()) return;
    SetEnabled(false);
    SetArmorMax(startArmorMax_);
    Scale(0);
    Destroy(*this);
}

void ArmorScaledBody::OnLateFrame() {
    part_ = MoveTowards(part_, Clamp01(ArmorPart()), kGrowth * Time::Delta());
    Scale(part_);
}

void ArmorScaledBody::Scale(float part) {
    const Skeleton& bones = GetComponent<SkinHost>()->Skeleton();
    const auto scale = [&](float full, std::initializer_list<Bone> group) {
        for (const Bone bone : group) bones[bone].SetLocalScale(Lerp(1.0f, full, part));
    };
    scale(scales.HeadScale, {Bone::Head});
    scale(scales.SpineScale, {Bone::Spine1, Bone::Spine2});
    scale(scales.ShoulderScale, {Bone::LeftShoulder, Bone::RightShoulder});
    scale(scales.HandScale, {Bone::LeftHand, Bone::RightHand});
}

}  // namespace game
