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
    enum class State { Empty, Fill, Blinking };  // Blinking: the one that the next step brings

    Ref<Image> fill;  // over the empty one

    void SetState(State state);
    void PlayBlinking();
    void PlayEffect();  // it jumps

private:
    State state_ = State::Empty;
    Sequence sequence_;
};

// What the cards of the shop look like by what they are worth.
struct CardColors {
    Color top, below;
    Color lip = kBlack;  // of a button's thick lower edge
};
struct RollingCardBackgrounds {
    std::array<CardColors, 4> byRarity;         // Green to Legendary, which stands for what is above it too
    std::array<CardColors, 3> survivalByStars;  // of the perk it will be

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
    Ref<Image> descriptionImage;              // before the description, where an item has one
    Ref<CanvasGroup> texts;                   // all of these
    Ref<SceneObject> heroSpecificItemVisual;  // for what belongs to a hero
    Ref<Image> heroSpecificIcon;
    Ref<SceneObject> starsRoot;
    std::vector<Ref<UIStar>> stars;

    PlayerItem* Item() const { return item_; }
    void Build(PlayerItem* item);  // none: an empty card
    void FadeDescription(float alpha, float seconds);
    void Disappear(float seconds, float delay);
    void PlayStarsAnimation();

private:
    void SetColors(const CardColors& colors);
    void ShowStars(int level);

    PlayerItem* item_ = nullptr;
};

}  // namespace game
