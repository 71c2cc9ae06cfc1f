#include "game/modes/infection/infection_progress_bar.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr Vec3 kLarge{1.3f, 1.3f, 1};
constexpr float kGrowTime = 0.2f, kShrinkTime = 0.5f, kFillTime = 0.25f, kFlareTime = 0.8f;  // seconds
}  // namespace

void UIZombieInfectionProgressBar::OnStarted() {
    for (FxData* data : {&zombie, &hostage}) data->progressWidth = data->progress->Rectangle().Size().x;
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
    tween::Kill(data.progressFx.Get());
    tween::Value(data.progressFx.Get(), 1.0f, 0, kFlareTime,
                 [flare = data.progressFx](float alpha) { flare->color.a = alpha; });
    tween::FillTo(*data.progress, amount, kFillTime).OnUpdate([&data] {
        const Image& bar = *data.progress;
        const float place = data.progressWidth * (bar.fillAmount - FxData::DeltaFX) - data.progressWidth / 2;
        data.progressFx->Rectangle().SetAnchoredPosition({bar.fillClockwise ? place : -place, 0});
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
    data.glow->SetActive(true);
    tween::Scale(data.icon->Object(), kLarge, kGrowTime);
}

}  // namespace game
