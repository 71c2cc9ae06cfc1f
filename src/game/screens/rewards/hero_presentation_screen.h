#pragma once
#include <vector>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "game/economy/heroes/hero_so.h"
#include "game/ui/window/window.h"
#include "game/widgets/currency_animations.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class HeroPresentation;
class ShownHero;
struct RewardItem;

// A new hero jumps onto the screen, stands there for a moment, and dives to where his card was. The window
// opens by itself whenever a reward item with a hero is presented.
class UIHeroPresentationScreen final : public UIWindow {
public:
    struct HeroBG {
        HeroSO::RarityType type;
        Ref<CanvasGroup> backGround;
    };

    Vec2 heroRectInitialPosition{0};  // of the picture of the hero, canvas units
    float heroJumpOffsetY = 260;
    float endHeroScale = 0.2f;
    float heroFallOffset = -60;  // where the hero dives to: canvas units above the card's place
    Ref<SceneObject> heroFx;     // behind the hero; null: no template has one yet
    Ref<ParticleSystem> screenGlowEffect;
    Ref<RectTransform> heroRectTransform;
    Ref<ShownHero> figure;
    Ref<Text> newHeroTitle, heroNameText;
    std::vector<HeroBG> backGrounds;

    static inline Event<bool> EventActivated;

    // Presents a new hero; ends at once for other items.
    Routine Show(game::RewardItem gainedItem, Vec3 originPosition, CurrencyFlight path);
    void SetHero(HeroType hero);
    void Reset();
    const HeroBG& GetBackground(HeroSO::RarityType rarity) const;

    void Init() override;
    void Build() override {}
    bool IsPopup() const override { return true; }
    Parameters GetParameters() override;
    void Destroy() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    Routine AppearHeroModel();
    void FreezePose(bool frozen);
    void LeaveText(Text& text);

    const HeroPresentation* hero_ = nullptr;
    Ref<CanvasGroup> currentHeroBG_;
    Vec3 heroFallPosition_{0};
    Quat modelRest_ = kNoRotation;
};

}  // namespace game
