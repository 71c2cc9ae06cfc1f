#include "game/events/battlepass/battle_pass_cell.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/look/icons_data_pack.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/button.h"
#include "game/widgets/lock.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
// Seconds.
constexpr float kGroundDelay = 0.3f, kGlowDelay = 0.2f, kGlowTime = 0.6f, kCollectTime = 0.5f;
constexpr float kBounceShift = 0.2f;
constexpr float kTickFrom = 1.5f;  // scale
}  // namespace

void UIBattlePassCell::Setup(const BattlePassConfig::CellData& cell, State state, HeroType hero) {
    using Mode = BattlePassConfig::CellData::Mode;
    Object().SetActive(cell.MyMode != Mode::None);
    chestIconSmall->SetActive(cell.MyMode == Mode::SmallChest);
    chestIconBig->SetActive(cell.MyMode == Mode::BigChest);
    rewardIcon->Object().SetActive(cell.MyMode == Mode::Reward);
    rewardAmount->Object().SetActive(cell.MyMode == Mode::Reward && !cell.IsHero());
    switch (cell.MyMode) {
        case Mode::None:
        case Mode::SmallChest:
        case Mode::BigChest:
            break;
        case Mode::Reward:
            rewardIcon->sprite = IconsDataPack::GetIcon(cell.RewardType, RewardIconType::Normal,
                                                        cell.IsHero() ? hero : kNoHero);
            rewardAmount->text = std::to_string(cell.Amount);
            break;
        default:
            throw OutOfRangeError("MyMode");
    }
    SetState(state, false);
}

void UIBattlePassCell::SetState(State state, bool withAnimation) {
    ++turn_;
    KillAnimations();
    SetBounce(false);
    switch (state) {
        case State::Locked:
            return SetAsLocked();
        case State::Unlocked:
            return SetAsUnlocked(withAnimation);
        case State::Collected:
            return SetAsCollected(withAnimation);
    }
    throw OutOfRangeError("state");
}

void UIBattlePassCell::AnimateNewState(State state, float delay) {
    SingletonTimer::AddTimer(delay, this, [this, state, turn = turn_] {
        if (turn == turn_) SetState(state, true);
    });
}

void UIBattlePassCell::SetAsLocked() {
    contentGroup->alpha = 1;
    SetBackground(normalBackground);
    tickImage->Object().SetActive(false);
    if (lock) {
        lock->Object().SetActive(true);
        lock->Close();
    }
    ShowGlow(lockedGlow);
}

void UIBattlePassCell::SetAsUnlocked(bool animated) {
    contentGroup->alpha = 1;
    tickImage->Object().SetActive(false);
    const bool inSight = animated && Object().ActiveInHierarchy();
    SetBounce(true);
    if (lock && inSight && lock->Object().ActiveSelf()) {
        lock->Unlock();
    } else if (lock) {
        lock->Object().SetActive(false);
    }
    ShowGlow(!inSight || lockedGlow);
    if (!inSight) return SetBackground(glowingBackground);

    SingletonTimer::AddTimer(kGroundDelay, this, [this, turn = turn_] {
        if (turn == turn_) SetBackground(glowingBackground);
    });
    if (lockedGlow) return;
    for (const auto& [image, alpha] : glow) {
        image->SetAlpha(0);
        tween::Fade(*image, alpha, kGlowTime).SetDelay(kGlowDelay).OnStart(image.Get(), [image] {
            image->Object().SetActive(true);
        });
    }
}

void UIBattlePassCell::SetAsCollected(bool animated) {
    SetBackground(normalBackground);
    if (lock) lock->Object().SetActive(false);
    tickImage->Object().SetActive(true);
    if (!animated) {
        contentGroup->alpha = collectedAlpha;
        return ShowGlow(false);
    }
    tween::Fade(*contentGroup, collectedAlpha, kCollectTime);
    for (const Light& light : glow) tween::Fade(*light.image, 0, kCollectTime);
    tickImage->SetAlpha(0);
    tickImage->Object().SetLocalScale(kTickFrom);
    tween::Fade(*tickImage, 1, kCollectTime);
    tween::Scale(tickImage->Object(), 1, kCollectTime).SetEase(Ease::OutCirc);
}

void UIBattlePassCell::SetBackground(const Look& look) {
    background->color = look.color;
    background->style = look.style;
}

void UIBattlePassCell::ShowGlow(bool shown) {
    for (const auto& [image, alpha] : glow) {
        image->Object().SetActive(shown);
        image->SetAlpha(alpha);
    }
}

void UIBattlePassCell::KillAnimations() {
    tween::Kill(contentGroup.Get());
    tween::Kill(tickImage.Get(), true);
    tween::Kill(&tickImage->Object(), true);
    for (const Light& light : glow) tween::Kill(light.image.Get());
}

void UIBattlePassCell::SetBounce(bool bounce) {
    if (button->autoScale == bounce) return;
    button->autoScale = bounce;
    button->UpdateButton();
}

void UIBattlePassCell::SetBounceShifts(const std::vector<Ref<UIBattlePassCell>>& regularCells,
                                       UIBattlePassCell& lastCell) {
    float shift = 0;
    const auto next = [&](const UIBattlePassCell& cell) {
        if (!cell.button->autoScale) return;
        cell.button->autoScaleOffset = shift;
        cell.button->UpdateButton();
        shift += kBounceShift;
    };
    for (const Ref<UIBattlePassCell>& cell : regularCells) next(*cell);
    next(lastCell);
}

void UIBattlePassCell::DisableLockSound() {
    if (lock) lock->SetWithSound(false);
}

Vec3 UIBattlePassCell::RewardPosition() const { return rewardCenter->Position(); }

void UIBattlePassCell::OnClick() {
    PlayUiSound(AudioPlace::Button_Click);
    Clicked(*this);
}

}  // namespace game
