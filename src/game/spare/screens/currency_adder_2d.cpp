#include "game/spare/screens/currency_adder_2d.h"

#include <algorithm>

#include "engine/core/random.h"
#include "engine/render/camera.h"
#include "engine/scene/world.h"
#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/spare/screens/currency_node.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kIconSpacing = 0.02f;  // seconds between two icons
constexpr float kGrowPart = 0.7f;      // fraction of the scattering after which an icon has its full size
}  // namespace

void UICurrencyAdder2D::OnStarted() {
    for (int i = 0; i < kIcons; ++i) {
        SceneObject& icon = Instantiate(*flyingObj, &Object());
        icon.SetActive(false);
        currencyPool_.push_back(&icon);
    }
}

Vec3 UICurrencyAdder2D::GetPositionAtCanvas(Vec3 worldPosition) const {
    return Vec3(Vec2(uiCamera->WorldToScreenPoint(worldPosition)), 0);
}

void UICurrencyAdder2D::AddCurrencyFromCameraCanvas(Vec3 worldPosition, int count, const std::string& place) {
    AddCurrency(GetPositionAtCanvas(worldPosition), count, place);
}

void UICurrencyAdder2D::AddCurrency(Vec3 startPoint, int count, const std::string& place) {
    PlayUiSound(AudioPlace::UI_Result_MoneyFall);
    currencyNode->AddCurrencyReal(count, place);
    StartRoutine(Launch(startPoint, std::min(count, kIcons)));
}

Routine UICurrencyAdder2D::Launch(Vec3 from, int icons) {
    for (int i = 0; i < icons; ++i) {
        Fly(i, icons, from);
        co_await Seconds(kIconSpacing);
    }
}

void UICurrencyAdder2D::Fly(int index, int icons, Vec3 from) {
    SceneObject& icon = *currencyPool_[static_cast<size_t>(index)];
    tween::Kill(&icon);
    icon.SetActive(true);
    icon.SetPosition(from);
    icon.SetLocalScale(startScale);
    const Vec3 apart = from + Vec3(Normalized(Random::InsideUnitCircle()) * scatterRadius, 0);
    const float flight = flyInTime * (0.95f + 0.1f * Random::Value());
    const float part = icons < 2 ? 1 : static_cast<float>(index) / static_cast<float>(icons - 1);
    tween::Scale(icon, 1, scatterTime * kGrowPart);
    Sequence way(&icon);
    way.Append(tween::Move(icon, apart, scatterTime));
    way.Append(tween::Move(icon, currencyNode->GetDestinationPosition(), flight).SetEase(Ease::InQuad));
    way.OnComplete(this, [this, part, &icon] {
        currencyNode->Flew(part);
        icon.SetActive(false);
    });
}

}  // namespace game
