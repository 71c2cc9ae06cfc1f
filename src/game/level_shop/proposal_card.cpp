#include "game/level_shop/proposal_card.h"

#include <algorithm>

#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"
#include "game/player/inventory/player_item.h"

namespace game {
namespace {
constexpr float kBlinkTime = 0.8f;    // seconds to fade in, and as many to fade out
constexpr float kSign = 66;           // canvas units that a description leaves free for its picture
constexpr float kAboveStars = 0.78f;  // scale of the item's picture on a card with stars

void SetText(Text& field, std::string text) {
    field.Object().SetActive(!text.empty());
    field.text = std::move(text);
}
}  // namespace

void UIStar::SetState(State state) {
    state_ = state;
    sequence_.Kill();
    fill->SetEnabled(state != State::Empty);
    fill->SetAlpha(state == State::Fill ? 1 : 0);
}

void UIStar::PlayBlinking() {
    if (state_ != State::Blinking) return;
    sequence_.Kill();
    sequence_ = Sequence(this);
    sequence_.Append(tween::Fade(*fill, 1, kBlinkTime)).Append(tween::Fade(*fill, 0, kBlinkTime));
    sequence_.SetLoops(-1);
}

void UIStar::PlayEffect() {
    constexpr float kJump = 1.6f, kJumpTime = 0.4f;  // times its size, and seconds
    tween::Kill(&Object());
    Object().SetLocalScale(kJump);
    tween::Scale(Object(), 1, kJumpTime).SetEase(Ease::OutBack);
}

const CardColors& RollingCardBackgrounds::GetBackgroundFromRarity(int rarity) const {
    return byRarity[static_cast<size_t>(std::clamp(rarity, 0, 3))];
}
const CardColors& RollingCardBackgrounds::GetStarBasedBackground(int star) const {
    return survivalByStars[static_cast<size_t>(std::clamp(star, 0, 2))];
}

void UIProposalCardShop::SetColors(const CardColors& colors) {
    cardImage->color = colors.top;
    cardImage->style.below = colors.below;
}

void UIProposalCardShop::Build(PlayerItem* item) {
    item_ = item;
    itemImage->SetEnabled(item != nullptr);
    SetText(*nameField, item ? item->ItemName().Value() : "");
    const PlayerItemStarsInfo* info = item ? item->GetStarsInfo() : nullptr;
    SetText(*subtitleField, item ? item->ItemSubtitle().Value() : "");
    const PlayerItemShopInfo about = item ? item->GetShopInfo() : PlayerItemShopInfo();
    SetText(*descriptionField, about.Description);
    descriptionImage->Object().SetActive(about.Sprite != nullptr);
    descriptionImage->sprite = about.Sprite;
    descriptionField->Rectangle().Stretch(about.Sprite ? kSign : 0);
    heroSpecificItemVisual->SetActive(item && item->heroSpecific != kNoHero);
    starsRoot->SetActive(info != nullptr);
    itemImage->Object().SetLocalScale(info ? kAboveStars : 1);
    if (!item) return SetColors(backgrounds->GetBackgroundFromRarity(0));

    itemImage->sprite = item->Sprite();
    if (item->heroSpecific != kNoHero) heroSpecificIcon->sprite = item->GetSpecificHeroIcon();
    if (info) {
        SetColors(backgrounds->GetStarBasedBackground(info->Level + 1));
        ShowStars(info->Level);
    } else {
        SetColors(backgrounds->GetBackgroundFromRarity(static_cast<int>(item->Rarity())));
    }
}

void UIProposalCardShop::ShowStars(int level) {
    for (int star = 0; star < std::ssize(stars); ++star)
        stars[static_cast<size_t>(star)]->SetState(star <= level       ? UIStar::State::Fill
                                                   : star == level + 1 ? UIStar::State::Blinking
                                                                       : UIStar::State::Empty);
}

void UIProposalCardShop::PlayStarsAnimation() {
    for (const Ref<UIStar>& star : stars) star->PlayBlinking();
}

void UIProposalCardShop::FadeDescription(float alpha, float seconds) {
    tween::Kill(texts.Get());
    if (seconds <= 0) {
        texts->alpha = alpha;
    } else {
        tween::Fade(*texts, alpha, seconds);
    }
}

void UIProposalCardShop::Disappear(float seconds, float delay) {
    tween::Fade(*canvasGroup, 0, seconds).SetDelay(delay);
}

}  // namespace game
