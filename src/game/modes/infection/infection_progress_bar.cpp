#include "game/modes/infection/infection_progress_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/render/effects/particle_system.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr Vec3 kLarge{1.3f, 1.3f, 1};
constexpr float kGrowTime = 0.2f, kShrinkTime = 0.5f, kFillTime = 0.25f;  // seconds
}  // namespace

void UIZombieInfectionProgressBar::OnStarted() {
    for (FxData* data : {&zombie, &hostage}) {
        data->progressWidth = data->progress->Rectangle().Size().x;
        data->particleRectTransform = data->progressFx->Object().Rectangle();
    }
}

void UIZombieInfectionProgressBar::Show() { Object().SetActive(true); }
void UIZombieInfectionProgressBar::Hide() { Object().SetActive(false); }

float UIZombieInfectionProgressBar::CalculateFillAmount(InfectionSide side, int zombiesCount,
                                                        int hostagesCount, int takenHostagesCount) {
    const int all = zombiesCount + hostagesCount;
    if (side == InfectionSide::None || all == 0) return 0;
    const int count = side == InfectionSide::Zombie ? zombiesCount : takenHostagesCount;
    return static_cast<float>(count) / static_cast<float>(all);
}

UIZombieInfectionProgressBar::FxData* UIZombieInfectionProgressBar::GetFxData(InfectionSide side) {
    if (side == InfectionSide::None) return nullptr;
    return side == InfectionSide::Zombie ? &zombie : &hostage;
}

void UIZombieInfectionProgressBar::UpdateVisual(int zombiesCount, int hostagesCount, int takenHostagesCount,
                                                InfectionSide side, InfectionSide winSide) {
    FxData* data = GetFxData(side);
    if (!data) {
        zombie.progress->fillAmount = hostage.progress->fillAmount = 0;
        return;
    }
    Fill(*data, CalculateFillAmount(side, zombiesCount, hostagesCount, takenHostagesCount));
    if (winSide == InfectionSide::None) {
        Bounce(*data);
    } else {
        Win(*data);
    }
}

void UIZombieInfectionProgressBar::Fill(FxData& data, float amount) {
    data.progressFx->Play();
    tween::FillTo(*data.progress, amount, kFillTime).OnUpdate([&data] {
        const Image& bar = *data.progress;
        const float place = data.progressWidth * (bar.fillAmount - FxData::DeltaFX) - data.progressWidth / 2;
        data.particleRectTransform->SetAnchoredPosition(
            {data.fillsFromRight ? -place : place, data.particleRectTransform->AnchoredPosition().y});
    });
}

void UIZombieInfectionProgressBar::Bounce(FxData& data) {
    SceneObject& icon = data.icon->Object();
    tween::Kill(&icon);
    Sequence bounce(&icon);
    bounce.Append(tween::Scale(icon, kLarge, kGrowTime))
        .Append(tween::Scale(icon, 1, kShrinkTime).SetEase(Ease::OutElastic));
}

void UIZombieInfectionProgressBar::Win(FxData& data) {
    data.crown->SetActive(true);
    data.glow->Object().SetActive(true);
    data.glow->Play();
    tween::Scale(data.icon->Object(), kLarge, kGrowTime);
}

}  // namespace game
