#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "game/core/types/reward_type.h"
#include "game/offers/purchase_item.h"
#include "game/ui/window/window.h"

namespace game {

class UIOfferWidgetBase;

// The shop. In the hub of the tower event it has the event's look, and also sells its chests and packs.
class UIShop final : public UIWindow {
public:
    struct Model {
        bool IsTeslaEvent = false;
        // Null unless they run.
        LocalTimer* LimitedHeroTimer = nullptr;
        LocalTimer* EventFreeGemsTimer = nullptr;
        LocalTimer* EventTimer = nullptr;  // of the tower event; null outside its hub
    };

    static inline Event<> CloseShop;
    static inline Event<> TeslaEventShopOpened;

    Ref<SceneObject> defaultBackground, eventBackground;
    Ref<UIButton> backButton;
    Ref<SceneObject> eventBackKey;  // the event's look of the back button, which covers the usual one
    std::vector<Ref<Image>> titleBackgrounds;
    Color defaultTitleBackColor, eventTitleBackColor;
    std::vector<Ref<SceneObject>> defaultTitles, eventTitles;
    Ref<SceneObject> content;
    Ref<UIPopUpNotificator> notification;
    std::vector<Ref<AnimatedItemBase>> animatedObjects;  // in the order in which they appear
    Ref<UITimerWidget> eventTimer;
    Ref<UIButton> limitedHeroPanel;
    Ref<UITimerWidget> limitedHeroTimerWidget;
    std::vector<Ref<UIOfferWidgetBase>> offers;
    Ref<UIEventFreeGemsButton> eventFreeGems;
    Ref<UIEventShopChestButton> eventSmallChest, eventBigChest;

    // Opens the shop over the current window, and ends when the player has left the shop. Nothing below it
    // closes, so that he goes on where he was.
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
