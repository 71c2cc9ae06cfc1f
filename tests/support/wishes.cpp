#include "support/wishes.h"

#include <random>

#include "engine/scene/world.h"
#include "game/core/play/gameplay.h"
#include "game/core/save/states_flow.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/events/battlepass/battle_pass_button.h"
#include "game/events/battlepass/battle_pass_screen.h"
#include "game/events/cards/add_card_popup.h"
#include "game/events/icebase/icebase_screen.h"
#include "game/events/menu/event_button.h"
#include "game/events/missions/mission_card.h"
#include "game/events/missions/mission_popup.h"
#include "game/events/missions/missions_menu.h"
#include "game/events/quests/quest_button.h"
#include "game/events/tower/floor_panel.h"
#include "game/events/tower/tower_windows.h"
#include "game/level/flow/revive_popup.h"
#include "game/menu/advert_screen.h"
#include "game/menu/button_states.h"
#include "game/menu/feature_buttons.h"
#include "game/menu/main_menu.h"
#include "game/menu/shop_button.h"
#include "game/offers/offer_popup.h"
#include "game/offers/purchase_item.h"
#include "game/offers/shop_window.h"
#include "game/screens/chests/chest_info_popup.h"
#include "game/screens/heroes/hero_choose_element.h"
#include "game/screens/heroes/hero_choose_menu.h"
#include "game/screens/heroes/hero_menu.h"
#include "game/screens/results/event_death_screen.h"
#include "game/ui/confirm/confirm_popup.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ad_button.h"
#include "game/widgets/blocker.h"
#include "game/widgets/lock.h"
#include "game/widgets/special_offer_button.h"
#include "support/way_on.h"

namespace game {
namespace {

// The window, or null unless it is open.
template <typename Window>
Window* Opened() {
    return UISystem::Has(typeid(Window)) && UISystem::IsOpened<Window>() ? &UISystem::Get<Window>() : nullptr;
}

int Owned(RewardType type) { return CurrencyManager::instance->GetCurrency(type); }
int Price(const Text& text) { return std::atoi(text.text.c_str()); }
// The player keeps at least as many gems as he spends.
bool CanSpare(int gems) { return gems > 0 && Owned(RewardType::Gems) >= 2 * gems; }

// Where the player is; the tower's hub and its floors count as one place.
LevelFlowType Place() {
    const LevelFlowType flow = CurrentFlow();
    return flow == LevelFlowType::EventTesla ? LevelFlowType::EventTower : flow;
}

// The button of this kind in the menu's row, or null unless it is in this state.
template <typename Widget>
const UIButton* ButtonThatIs(UIButtonStates::State state) {
    const Widget* button = World::Current().FindFirst<Widget>();
    const UIButtonStates* states =
        button ? button->Object().template GetComponent<UIButtonStates>() : nullptr;
    return states && states->MyState() == state ? button->button.Get() : nullptr;
}

}  // namespace

// --- the strongest wish

const UIButton* Wishes::Next() {
    wishes_.clear();
    if (!UISystem::instance || !CurrencyManager::instance || !HeroManager::instance ||
        UIBlocker::IsBlocking())
        return nullptr;
    if (const std::string scene = World::Current().ActiveScene().Path(); scene != scene_) {
        scene_ = scene;
        taps_.clear();
    }
    if (watchesAdverts)
        for (const UIAdButton* advert : World::Current().FindAll<UIAdButton>())
            if (advert->AdAvailable() && !advert->AdDisabled()) Want(advert, 1);
    SeePopups();
    SeeHeroes();
    SeeShop();
    SeeMissions();
    SeeIceBase();
    SeeBattlePass();
    SeeMenu();
    for (const UIButton* wish : wishes_)
        if (IsInSight(*wish)) return wish;
    return nullptr;
}

void Wishes::Want(const UIButton* key, int times) {
    if (key && key->CanBeClicked() && taps_[key] < times) wishes_.push_back(key);
}

void Wishes::WantOnceADay(const UIButton* key) {
    if (key && !doneToday_.contains(key->Object().Name())) Want(key);
}

void Wishes::Tapped(const UIButton& key) {
    ++taps_[&key];
    doneToday_.insert(key.Object().Name());
    if (const auto* cards = Opened<UIAddCardPopup>(); cards && cards->exitButton.Get() == &key)
        LeaveAlone(LevelFlowType::EventIceBase);
}

bool Wishes::WaitsForAdvert() const {
    if (!watchesAdverts) return false;
    const auto runs = [](const AdvertScreen* advert) {
        return advert->message->Object().ActiveSelf() && advert->progress->fillAmount < 1;
    };
    return std::ranges::any_of(World::Current().FindAll<AdvertScreen>(), runs);
}

// --- when the player has had enough

void Wishes::Played(bool won) {
    constexpr int kEnoughLosses = 2, kEnoughLevels = 6;
    Day& day = days_[Place()];
    ++day.levels;
    if (!won) ++day.losses;
    day.enough = day.losses >= kEnoughLosses || day.levels >= kEnoughLevels;
}
void Wishes::Sleep() {
    days_.clear();
    doneToday_.clear();
    taps_.clear();
}

// --- what lies over everything else

void Wishes::SeePopups() {
    for (const auto& [type, window] : UISystem::instance->Windows())
        if (const auto* offer = dynamic_cast<const UIOfferPopup*>(window.Get()); offer && offer->IsOpened())
            Want(offer->offerButton.Get());
    if (const auto* question = Opened<UIConfirmPopup>()) Want(question->confirmButton.Get());
    if (const auto* revive = Opened<UIRevivePopup>()) {
        if (CanSpare(Price(*revive->gemPriceText))) Want(revive->gemButton.Get());
        Want(revive->closeButton.Get());
    }
    if (const auto* cards = Opened<UIAddCardPopup>()) {
        if (CanSpare(Price(*cards->price))) Want(cards->buyButton.Get());
        Want(cards->exitButton.Get());
    }
    if (const auto* chest = Opened<UIEventChestInfoPopup>(); chest && chest->Info())
        Want(chest->Info()->unlockButton.Get());
    if (const auto* door = Opened<UITeslaEventLaunchScreen>()) Want(door->launchButton.Get());
    if (const auto* tower = Opened<UITowerCompletePopup>()) Want(tower->confirmButton.Get());
    if (const auto* death = Opened<UIEventDeathScreen>()) {
        if (!HadEnough(Place())) Want(death->retryButton.Get());
        Want(death->exitButton.Get());
    }
}

// --- heroes and the shop

// How much the player wants to be this hero: by the health on the hero's page, and by taste.
float Wishes::Appeal(HeroType hero) const {
    constexpr float kLeast = 0.75f, kMost = 1.25f;
    std::mt19937_64 draw(taste * 100 + static_cast<uint64_t>(hero));
    return HeroManager::instance->GetHealthUnscaled(hero) *
           std::uniform_real_distribution(kLeast, kMost)(draw);
}

// Buys every star that the player can pay for, and selects the hero whom he wants most to be.
void Wishes::SeeHeroes() {
    if (!Opened<UIHeroMenu>()) return;
    const UIHeroMenu& menu = UISystem::Get<UIHeroMenu>();
    const UIHeroInfoMenu& page = *menu.heroInfoMenu;
    if (page.Object().ActiveInHierarchy()) {
        const HeroManager& roster = *HeroManager::instance;
        const int cost = roster.GetUpgradeCost(page.Hero());
        const bool mythical = roster.GetDefinition(page.Hero()).rarity == HeroSO::RarityType::Mythical;
        const int owned =
            mythical ? CurrencyManager::instance->GetShards(page.Hero()) : Owned(RewardType::Tokens);
        if (roster.IsUnlocked(page.Hero()) && cost > 0 && cost <= owned) Want(page.upgradeButton.Get());
        if (roster.IsUnlocked(page.Hero()) && Appeal(page.Hero()) > Appeal(HeroManager::GetSelected()))
            Want(page.selectButton.Get());
        return;
    }
    for (const UIHeroChooseElement* card : World::Current().FindAll<UIHeroChooseElement>())
        if (card->notifyImage->ActiveSelf()) Want(card->chooseButton.Get(), 2);
}

// Takes what is free. In the tower the player buys its chests with his gems, elsewhere the largest pack of
// tokens.
void Wishes::SeeShop() {
    const auto* shop = Opened<UIShop>();
    if (!shop) return;
    Want(shop->eventFreeGems->activeButton.Get(), 1);
    if (CurrentFlow() == LevelFlowType::EventTower) {
        const UIEventShopChestButton& chest = *shop->eventBigChest;
        if (Owned(RewardType::Gems) >= Price(*chest.price)) Want(chest.button.Get(), 3);
        return;
    }
    const UIPurchaseItem* most = nullptr;
    for (const UIPurchaseItem* tile : World::Current().FindAll<UIPurchaseItem>())
        if (!most || Price(*tile->price) > Price(*most->price)) most = tile;
    if (most && Owned(RewardType::Gems) >= Price(*most->price)) Want(most->button.Get());
}

// --- where else the player can go

void Wishes::SeeMissions() {
    const auto* menu = Opened<UIMissionsMenu>();
    if (!menu) return;
    for (const auto& [difficulty, popup] : menu->missionPopupsByDifficulty)
        if (popup->Object().ActiveSelf()) return Want(popup->startButton.Get());
    bool hasOne = false;
    for (const UIMission* mission : World::Current().FindAll<UIMission>()) {
        if (mission->cover.cover->ActiveInHierarchy()) Want(mission->cover.button.Get());
        const MissionData& data = mission->GetMissionData();
        if (!data.IsAvailable || data.IsCompleted) continue;
        hasOne = true;
        if (!HadEnough(LevelFlowType::Missions)) Want(mission->button.Get());
    }
    if (!hasOne) LeaveAlone(LevelFlowType::Missions);
}

void Wishes::SeeIceBase() {
    const auto* map = Opened<UIIceBaseScreen>();
    if (!map) return;
    const UIIceBaseScreenButtons& buttons = *map->Buttons;
    if (HadEnough(LevelFlowType::EventIceBase)) {
        if (CanSpare(Price(*buttons.levelAutocompletePriceLabel)))
            Want(buttons.autocompleteLevelButton.Get());
        return;
    }
    Want(buttons.playButton.Get());
    Want(buttons.noCardsButton.Get(), 1);
}

void Wishes::SeeBattlePass() {
    const auto* pass = Opened<UIBattlePassScreen>();
    if (!pass) return;
    for (const UIBattlePassCell* cell : World::Current().FindAll<UIBattlePassCell>())
        if (cell->background->color == cell->glowingBackground.color &&
            !(cell->lock && cell->lock->Object().ActiveInHierarchy()))
            Want(cell->button.Get(), 2);
    Want(pass->backButton.Get());
}

// --- the main menu, which leads everywhere

void Wishes::SeeMenu() {
    const auto* menu = Opened<UIMainMenu>();
    if (!menu) return;
    if (menu->limitedOfferButton->Object().ActiveInHierarchy())
        WantOnceADay(menu->limitedOfferButton->button.Get());
    if (const auto* quests = World::Current().FindFirst<UIQuestButton>();
        quests && quests->notificationIcon->ActiveInHierarchy())
        Want(quests->GetComponent<UIButton>(), 1);
    using State = UIButtonStates::State;
    Want(ButtonThatIs<UIHeroesButton>(State::Notified), 2);
    if (const auto* pass = World::Current().FindFirst<UIBattlePassButton>();
        pass && pass->notifications->ActiveInHierarchy())
        Want(pass->button.Get(), 2);
    if (const auto* shop = World::Current().FindFirst<UIPurchasesShopButton>())
        WantOnceADay(shop->button.Get());
    Want(ButtonThatIs<UIMissionsButton>(State::Notified), 1);
    if (!HadEnough(LevelFlowType::Missions)) Want(ButtonThatIs<UIMissionsButton>(State::Active), 1);

    const bool inTower = CurrentFlow() == LevelFlowType::EventTower;
    if (inTower && !HadEnough(LevelFlowType::EventTower))
        for (const tower::UICellOverhead* sign : World::Current().FindAll<tower::UICellOverhead>())
            Want(sign->playButton.Get());
    for (const UIEventButton* event : World::Current().FindAll<UIEventButton>()) {
        const LevelFlowType place =
            event->eventType == EventType::Tesla ? LevelFlowType::EventTower : LevelFlowType::EventIceBase;
        if (inTower) {
            if (HadEnough(LevelFlowType::EventTower)) Want(event->exitButton.Get());
        } else if (!HadEnough(place)) {
            Want(event->enabledButton.Get());
        }
    }
}

}  // namespace game
