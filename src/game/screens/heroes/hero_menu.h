#pragma once
#include <functional>
#include <vector>

#include "game/core/types/flow_types.h"
#include "game/core/types/hero_id.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/screens/heroes/hero_menu_controller.h"
#include "game/ui/window/window.h"

namespace game {

class HeroSO;
class UIHeroChooseMenu;

// Where the player chooses and upgrades his heroes: a grid of them all, and a page for each.
class UIHeroMenu final : public UIWindow {
public:
    enum class ShowingMode {
        Default = 0,
        UpgradeOnboarding = 1,  // the tutorial's first upgrades
        ShowSpecialHero = 2,    // opens the page of one hero at once
        UnlockHero = 3,         // shows how a new hero's lock breaks
    };

    static inline Event<HeroType> EventHeroInfoWatched;  // the player opened the hero's page
    static inline Event<> OnboardingEnded;               // the menu was closed before the level's intro

    Ref<UIHeroChooseMenu> heroChooseMenu;
    Ref<UIHeroInfoMenu> heroInfoMenu;
    Ref<SceneObject> uiTab;          // shown together with the grid and the page
    std::function<void()> openShop;  // opens the shop that sells tokens; empty when there is none

    // Sets what the menu shows when it is built next, for code that presents something new.
    static void Prepare(ShowingMode mode, HeroType hero = kNoHero);

    void Close();

    void Init() override {}
    void Build() override;
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override;
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    void OnEnabled() override;

private:
    struct Model {
        std::vector<const HeroSO*> HeroesToShow;
        HeroType SelectedHero = kFirstHero;
        ShowingMode Mode = ShowingMode::Default;
        HeroType SpecialHero = kNoHero;
    };

    // Handlers for the events of the grid and of the page.
    void ChooseMenu_Chosen(HeroType hero);
    void ChooseMenu_Closed();
    void InfoMenu_Selected(HeroType hero);
    void InfoMenu_NoTokens();
    void InfoMenu_Closed();
    void InfoMenu_Next() { ChangeToNeighbourHero(1); }
    void InfoMenu_Prev() { ChangeToNeighbourHero(-1); }
    void InfoMenu_Upgrading(HeroType hero);

    void ChangeToNeighbourHero(int step);
    void ShowPage(HeroType hero);
    void ShowGrid();
    void RefreshHeroInfo(bool instant);
    void TryOpenLastHero();
    Routine UpgradeOnboarding();
    Routine UnlockPresentation();

    static inline ShowingMode nextMode_ = ShowingMode::Default;
    static inline HeroType nextHero_ = kNoHero;

    HeroType playerSelectedHero_ = kFirstHero;
    HeroType infoMenuHero_ = kNoHero;  // the hero whose page is shown
    int currentHero_ = 0;              // index of infoMenuHero_ in HeroesToShow
    HeroType lastHero_ = kNoHero;      // the hero whose page opens when the menu is shown again
    Model model_;
};

}  // namespace game
