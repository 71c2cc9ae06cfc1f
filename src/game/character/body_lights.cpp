#include "game/character/body_lights.h"

#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/tweens/tween.h"
#include "game/character/character.h"

namespace game {

void Freezingg::Activate() {
    Character::instance->SkinHost().BodyRenderer().AddMaterial(bluesilhuette);
    effect->Play();
}

void GlowScr::Activate() {
    constexpr float kLightUp = 0.3f, kShine = 0.2f, kFade = 0.7f;  // seconds
    const auto glow = [this](Color from, Color to, float seconds) {
        return tween::Value(this, 0.0f, 1, seconds,
                            [=, material = suluet](float part) { material->SetColor(Lerp(from, to, part)); });
    };
    body_ = &Character::instance->SkinHost().BodyRenderer();
    body_->AddMaterial(suluet);
    if (effect) effect->Play();
    tween::Kill(this);
    Sequence lights(this);
    lights.Append(glow(suluet->GetColor("_Color"), tarColor, kLightUp))
        .AppendInterval(kShine)
        .Append(glow(tarColor, endColor, kFade));
}

void GlowScr::OnDestroyed() {
    if (body_) body_->RemoveMaterial(suluet.get());
}

}  // namespace game
