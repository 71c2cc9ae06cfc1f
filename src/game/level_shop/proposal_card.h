#pragma once
#include <array>
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"

namespace game {

class PlayerItem;

// One star of an item that is raised step by step.
class UIStar final : public Component {
public:
    enum class State { Empty, Fill, Blinking };  // Blinking: the star that the next step will fill

    Ref<Image> fill;  // the full star, drawn over the empty one

    void SetState(State state);
    void PlayBlinking();
    void PlayEffect();  // the star pops up larger for a moment

private:
    State state_ = State::Empty;
    Sequence sequence_;
};

// The colours of the shop's cards, which show what their items are worth.
struct CardColors {
    Color top, below;
    Color lip = kBlack;  // of a button's thick lower edge
};
struct RollingCardBackgrounds {
    std::array<CardColors, 4> byRarity;  // from Green to Legendary, which also stands for any higher rarity
    std::array<CardColors, 3> survivalByStars;  // by the stars that the perk has once it is taken: 1 to 3

    const CardColors& GetBackgroundFromRarity(int rarity) const;
    const CardColors& GetStarBasedBackground(int star) const;
};

// A card with an item on it, on a reel of the shop.
class UIProposalCardShop final : public Component {
public:
    const RollingCardBackgrounds* backgrounds = nullptr;
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> cardImage, itemImage;
    Ref<Text> nameField, subtitleField, descriptionField;
    Ref<Image> descriptionImage;              // before the description, when the item has one
    Ref<CanvasGroup> texts;                   // holds all text fields and descriptionImage
    Ref<SceneObject> heroSpecificItemVisual;  // shown for an item that belongs to a hero
    Ref<Image> heroSpecificIcon;
    Ref<SceneObject> starsRoot;
    std::vector<Ref<UIStar>> stars;

    PlayerItem* Item() const { return item_; }
    void Build(PlayerItem* item);  // null makes an empty card
    void FadeDescription(float alpha, float seconds);
    void Disappear(float seconds, float delay);
    void PlayStarsAnimation();

private:
    void SetColors(const CardColors& colors);
    void ShowStars(int level);

    PlayerItem* item_ = nullptr;
};

}  // namespace game
