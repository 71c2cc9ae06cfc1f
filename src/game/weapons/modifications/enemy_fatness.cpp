#include "game/weapons/modifications/enemy_fatness.h"

#include "engine/render/body_renderer.h"
#include "engine/render/material.h"
#include "engine/scene/scene_object.h"
#include "engine/tweens/tween.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/modifications/hero_blow.h"

namespace game {
namespace {
constexpr float kThinTime = 0.25f;  // seconds in which a survivor gets thin again
const PropertyId kPoofMax = "_PoofMax";
}  // namespace

FatnessMaterialParameters::MaterialData FatnessMaterialParameters::GetDataForTransform(
    const SceneObject& body) const {
    const float part = InverseLerp(enemyScaleRange.x, enemyScaleRange.y, body.LocalScale().x);
    const auto at = [=](Vec2 range) { return Lerp(range.x, range.y, part); };
    return {at(poofMaxRange), at(widthXrange), at(widthYrange), at(poofPosYRange)};
}

Material& EnemyFatnessAdder::SwellAndBurst(EnemyFSM& enemy, const FatnessMaterialParameters& parameters,
                                           float seconds, float damage, Burst burst) {
    auto& adder = enemy.Object().GetOrAddComponent<EnemyFatnessAdder>();
    enemy.Stun(HitType::Projectile, kUp);
    adder.Init(parameters.GetDataForTransform(enemy.Object()), enemy);
    adder.LerpFatness(1, seconds);
    adder.StartRoutine(adder.FatifyRoutine(seconds, damage, std::move(burst)));
    return *adder.material_;
}

void EnemyFatnessAdder::Init(const FatnessMaterialParameters::MaterialData& data, EnemyFSM& target) {
    target_ = &target;
    poofMax_ = data.PoofMax;
    Renderer& body = target.GetSkinHost()->BodyRenderer();
    material_ = std::make_shared<Material>(*body.SharedMaterial());
    body.SetSharedMaterial(material_);
    material_->SetShader(*ShaderUtils::GetFatnessShader());
    material_->SetFloat("_WidthX", data.WidthX);
    material_->SetFloat("_WidthY", data.WidthY);
    material_->SetFloat("_PoofYPos", data.PoofPosY);
    material_->SetFloat("_PoofMin", 0);
    material_->SetFloat(kPoofMax, 0);
}

void EnemyFatnessAdder::LerpFatness(float fatnessPercentage, float seconds) {
    tween::Value(material_.get(), material_->GetFloat(kPoofMax), poofMax_ * fatnessPercentage, seconds,
                 [body = material_.get()](float poof) { body->SetFloat(kPoofMax, poof); });
}

Routine EnemyFatnessAdder::FatifyRoutine(float seconds, float damage, Burst burst) {
    co_await Seconds(seconds);
    if (!target_) co_return;
    const Vec3 position = target_->Position();
    HitByHero(*target_, HitType::Indirect, damage, kUp);
    burst(position);
    if (!target_ || target_->Died()) co_return;
    target_->Unstun();
    LerpFatness(0, kThinTime);
}

void EnemyFatnessAdder::OnFrame() {
    if (target_ && material_) material_->SetVector("_Position", Vec4(target_->Position(), 0));
}

}  // namespace game
