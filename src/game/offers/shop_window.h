#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "game/core/types/reward_type.h"
#include "game/offers/purchase_item.h"
#include "game/ui/window/window.h"

namespace game {

class UIOfferWidgetBase;

// The shop. In the hub of the tower event it looks like the event and sells its chests and packs too.
class UIShop final : public UIWindow {
public:
    struct Model {
        bool IsTeslaEvent = false;
        // Null unless they run.
        LocalTimer* LimitedHeroTimer = nullptr;
        LocalTimer* EventFreeGemsTimer = nullptr;
        LocalTimer* EventTimer = nullptr;  // of the tower event
    };

    static inline Event<> CloseShop;
    static inline Event<> TeslaEventShopOpened;

    Ref<SceneObject> defaultBackground, eventBackground;
    Ref<UIButton> backButton;
    Ref<SceneObject> eventBackKey;  // covers the look of the other
    std::vector<Ref<Image>> titleBackgrounds;
    Color defaultTitleBackColor, eventTitleBackColor;
    std::vector<Ref<SceneObject>> defaultTitles, eventTitles;
    Ref<SceneObject> content;
    Ref<UIPopUpNotificator> notification;
    std::vector<Ref<AnimatedItemBase>> animatedObjects;  // in the order of their coming
    Ref<UITimerWidget> eventTimer;
    Ref<UIButton> limitedHeroPanel;
    Ref<UITimerWidget> limitedHeroTimerWidget;
    std::vector<Ref<UIOfferWidgetBase>> offers;
    Ref<UIEventFreeGemsButton> eventFreeGems;
    Ref<UIEventShopChestButton> eventSmallChest, eventBigChest;

    // Opens it over whatever there is, and ends when the player has left it. Nothing below it closes, so that
    // he goes on where he was.
    static Routine VisitRoutine();

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return isVisit_; }
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    void BuildLook();
    void BuildChests();
    void OpenLimitedHeroOffer();

    Model model_;
    bool isVisit_ = false;
};

}  // namespace game
