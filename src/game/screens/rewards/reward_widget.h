#pragma once
#include <string>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/sound/audio_places.h"
#include "game/core/types/reward.h"
#include "game/widgets/currency_animations.h"

namespace game {

class UICurrencyAdder;

// One item of a reward: its icon and its amount, which counts down while the icons fly away.
//
//     widget.SetDataAndIcon({RewardType::Tokens, 5});
//     co_await widget.FlyAway(CurrencyAnimations::Circle);
//     widget.Fade();
class RewardWidget : public Component {
public:
    Ref<Text> amountText;
    Ref<Image> icon;
    Ref<CanvasGroup> canvasGroup;  // optional
    std::string prefix;            // before the amount

    void SetDataAndIcon(const RewardItem& item);
    void SetDataOnly(const RewardItem& item);  // keeps the icon
    virtual void SetText(const std::string& text);
    void SetSprite(const IconsDataPack::Icon& sprite);
    void Fade();

    Vec3 GetIconPos() const;
    // Presents the item, which is granted already. The flying icons start at this widget.
    Routine FlyAway(const CurrencyFlight& flight);

    void OnEnabled() override;

private:
    void OnFlyOut(UICurrencyAdder& adder, const RewardItem& item, int share);
    void OnCompletedFly(UICurrencyAdder& adder, const RewardItem& item);

    RewardItem item_;
    int amount_ = 0;  // the number shown
    AudioPlace audioPackStartFly_ = AudioPlace::None, audioPackEndFly_ = AudioPlace::None;
    bool isSettingOff_ = false;     // an icon of this widget sets off right now
    Ref<UICurrencyAdder> carrier_;  // the adder whose icons are in the air
};

// Shows `textPrefix` before the amount.
class RewardWidgetWithPrefix final : public RewardWidget {
public:
    std::string textPrefix;

    void SetText(const std::string& text) override;
};

}  // namespace game
