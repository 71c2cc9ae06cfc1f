#include "game/events/quests/quest_item.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/text_ext.h"
#include "game/core/sound/audio_places.h"
#include "game/events/quests/quest.h"
#include "game/screens/rewards/reward_widget.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kCountTime = 0.5f, kFadeTime = 0.3f;  // seconds
constexpr float kDoneAlpha = 0.5f;
}  // namespace

void UIQuestItem::SetData(const Data* data) {
    Object().SetActive(data != nullptr);
    if (!data) return;
    data_ = *data;
    missionObj->SetActive(!data_.IsCompleted);
    completedMissionObj->SetActive(data_.IsCompleted);
    flashImage->Object().SetActive(false);
    const std::string goal = std::to_string(data_.MaxProgress);
    if (data_.IsCompleted) {
        completedMissionCanvasGroup->alpha = kDoneAlpha;
        completedDescriptionText->text = data_.quest->Description(ToHex(completedNumColor));
        completedProgressText->text = goal + "/" + goal;
        return;
    }
    missionCanvasGroup->alpha = 1;
    descriptionText->text = data_.quest->Description(ToHex(activeNumColor));
    ShowProgress(data_.CurrentProgress);
    tween::Kill(progressImage.Get());
    progressImage->fillAmount =
        static_cast<float>(data_.CurrentProgress) / static_cast<float>(data_.MaxProgress);
    for (size_t i = 0; i < rewardWidgets.size(); ++i) {
        const bool isUsed = i < data_.RewardItems.size();
        rewardWidgets[i]->Object().SetActive(isUsed);
        if (isUsed) rewardWidgets[i]->SetDataAndIcon(data_.RewardItems[i]);
    }
}

RewardWidget& UIQuestItem::GetRewardWidget(size_t index) const { return *rewardWidgets.at(index); }

void UIQuestItem::ShowProgress(int progress) {
    progressText->text = std::to_string(progress) + "/" + std::to_string(data_.MaxProgress);
}

Routine UIQuestItem::FillAnimation() {
    tween::FillTo(*progressImage, 1, kCountTime);
    if (data_.CurrentProgress < data_.MaxProgress)
        co_await tween::Value(this, static_cast<float>(data_.CurrentProgress),
                              static_cast<float>(data_.MaxProgress), kCountTime,
                              [this](float progress) { ShowProgress(static_cast<int>(progress)); })
            .SetEase(Ease::Linear);
    flashImage->Object().SetActive(true);
    flashImage->color = kWhite.WithAlpha(0.5f);
    tween::Fade(*flashImage, 1, 0.04f);
    bar->SetLocalScale(0.6f);
    co_await tween::Scale(*bar, 1.2f, 0.12f).SetEase(Ease::OutCirc);
    PlayUiSound(AudioPlace::UI_Quest_Complete);
    tween::Scale(*bar, 1, 0.2f).SetEase(Ease::OutSine);
    co_await tween::Fade(*flashImage, 0, 0.28f).SetEase(Ease::InCirc);
    flashImage->Object().SetActive(false);
}

Routine UIQuestItem::CompleteAnimation(Data newData) {
    co_await Seconds(kFadeTime);
    SetData(&newData);
    missionObj->SetActive(true);  // fades out over the completed look
    completedMissionCanvasGroup->alpha = 0;
    tween::Fade(*completedMissionCanvasGroup, kDoneAlpha, kFadeTime);
    co_await tween::Fade(*missionCanvasGroup, 0, kFadeTime);
    missionObj->SetActive(false);
}

}  // namespace game
