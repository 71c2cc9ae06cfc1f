#include "engine/canvas/mask.h"
#include "engine/scene/scene.h"
#include "game/character/camera_controller.h"
#include "game/core/text/localized_constants.h"
#include "game/level_shop/proposal_analytics.h"
#include "game/level_shop/proposal_controller.h"
#include "game/level_shop/proposal_manager.h"
#include "game/level_shop/proposal_screen.h"
#include "game/player/inventory/hero_free_weapon_giver.h"
#include "templates/level_shop/level_shop.h"
#include "templates/level_shop/shop_card.h"
#include "templates/widgets/notificator.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {
const LocalizedString kFree{"loc_shop_free", "FREE"};
const LocalizedString kClaim{"loc_claim", "CLAIM"};
const LocalizedString kChoose{"loc_shop_choose", "CHOOSE"};
const LocalizedString kTaken{"loc_shop_taken", "TAKEN"};
const LocalizedString kContinue{"loc_shop_continue", "CONTINUE"};

constexpr float kBetween = 18;  // canvas units from card to card
constexpr float kFrame = 10;
constexpr Vec2 kKey{kShopCard.x, 136};
constexpr CardColors kGreyKey{Color::Hex(0xA4AEC8), Color::Hex(0x76819F), Color::Hex(0x4A5372)};

CardColors ColorsOf(const KeyLook& look) { return {look.top, look.below, look.lip}; }

// The reel, seen through a window in a dark frame. The card can be tapped like the button below it.
RollingCards& AddReel(RectTransform& place, UIButton*& cardButton, SceneObject*& takenSign) {
    RectTransform& frame = AddSeenPart(place);
    frame.Object().AddComponent<Image>([](Image& image) {
        image.color = kInk;
        image.style = {.radius = 40, .shadow = 26, .shadowOffset = {0, -14}};
    });
    // Lies behind the reel, and is seen when the player has taken its card.
    RectTransform& taken = AddRect(frame, "Taken").SetSizeDelta(kShopCard);
    taken.Object().AddComponent<Image>([](Image& image) {
        image.color = kSlate;
        image.style = {.radius = 30, .below = kNight};
        image.raycastTarget = false;
    });
    AddIcon(taken, "check", 150, Vec2(0.5f), {0, 50}, kGreenKey.top);
    AddLabel(AddRect(taken, "Words").Attach({0.5f, 0.5f}).SetSizeDelta({kShopCard.x - 40, 90}), kTaken)
        .Rectangle()
        .SetAnchoredPosition({0, -90});
    takenSign = &taken.Object();
    RectTransform& window = AddRect(frame, "Reel").SetSizeDelta(kShopCard);
    window.Object().AddComponent<Mask>().radius = 30;
    cardButton = &MakeButton(place, frame);
    cardButton->disabledTint = kWhite;
    return window.Object().AddComponent<RollingCards>(
        [](RollingCards& reel) { reel.cardPrefab = &kShopCardTemplate; });
}

SceneObject& AddLook(RectTransform& key, std::string name, const ButtonFace& face) {
    RectTransform& look = AddRect(key, std::move(name)).Stretch();
    DrawKey(look, face.look);
    AddKeyLabel(look, face.label, face.textSize, face.icon);
    return look.Object();
}

AdaptiveButton& AddCostButton(RectTransform& place, UIButton& cardButton) {
    RectTransform& key = AddSeenPart(place);
    SceneObject& free = AddLook(key, "Free", {.label = kFree});
    SceneObject& money =
        AddLook(key, "Money", {.label = "0", .icon = "coin", .look = kOrangeKey, .textSize = 64});
    SceneObject& claim = AddLook(key, "Claim", {.label = kClaim});
    SceneObject& choose = AddLook(key, "Choose", {.label = kChoose, .textSize = kBodyText});
    SceneObject& advert =
        AddLook(key, "Advert", {.label = kChoose, .icon = "film", .look = kVioletKey, .textSize = kBodyText});
    SceneObject& loading = AddIcon(*advert.Rectangle(), "refresh", 60, {1, 1}).Object();
    SceneObject& sale = AddIcon(*money.Rectangle(), "perk_cheapershop", 70, {1, 1}, {-10, -10}).Object();
    UIButton& button = MakeButton(place, key);
    button.disabledTint = kWhite;
    return place.Object().AddComponent<AdaptiveButton>([&](AdaptiveButton& cost) {
        cost.cardButton = &cardButton;
        cost.costButton = &button;
        cost.costButtonCanvas = &place.Object().AddComponent<CanvasGroup>();
        cost.freeButtonVisuals = &free;
        cost.moneyButtonVisuals = &money;
        cost.claimButtonVisuals = &claim;
        cost.chooseButtonVisuals = &choose;
        cost.adButtonVisuals = &advert;
        cost.moneyText = money.GetComponentInChildren<Text>();
        cost.moneyIcon = money.Find("Face/coin");
        cost.moneyButtonBG = money.GetComponent<Image>();
        cost.available = {ColorsOf(kOrangeKey), kWhite};
        cost.locked = {kGreyKey, Color::Hex(0xFF9AA8)};
        cost.moneySaleIcon = &sale;
        cost.adAvailableImage = advert.Find("Face/film");
        cost.adLockedImage = &loading;
    });
}

float PlaceOfSlot(int index) { return (static_cast<float>(index) - 1) * (kShopCard.x + kBetween); }

// Shines from behind the cards, so it is made before all of them.
SceneObject& AddFlare(RectTransform& row, int index) {
    SceneObject& flare =
        AddIcon(row, "rays", kShopCard.y * 1.5f, Vec2(0.5f), {PlaceOfSlot(index), kKey.y / 2}, kSunny)
            .Object();
    flare.SetActive(false);
    return flare;
}

ProposalSlot& AddSlot(RectTransform& row, int index, SceneObject& flare) {
    RectTransform& slot = AddRect(row, "Slot").SetSizeDelta({kShopCard.x, kShopCard.y + kKey.y + kGap});
    slot.SetAnchoredPosition({PlaceOfSlot(index), 0});
    RectTransform& reel = AddRect(slot, "Card").Attach({0.5f, 1}).SetSizeDelta(kShopCard + Vec2(2 * kFrame));
    UIButton* cardButton = nullptr;
    SceneObject* taken = nullptr;
    RollingCards& cards = AddReel(reel.SetAnchoredPosition({0, kFrame}), cardButton, taken);
    RectTransform& key = AddRect(slot, "Cost").Attach({0.5f, 0}).SetSizeDelta(kKey);
    AdaptiveButton& cost = AddCostButton(key, *cardButton);
    return slot.Object().AddComponent<ProposalSlot>([&](ProposalSlot& view) {
        view.rollingCards = &cards;
        view.adaptiveButton = &cost;
        view.cardFlare = &flare;
        view.takenSign = taken;
    });
}

ShopContinueButton& AddContinue(RectTransform& column) {
    RectTransform& place = AddRect(column, "Continue").Attach({0.5f, 0}).SetSizeDelta({460, 130});
    RectTransform& key = AddRect(place.SetAnchoredPosition({0, 130}), "Button").Stretch();
    UIButton& button = AddButton(key, {.label = kContinue, .look = kBlueKey});
    button.disabledTint = kWhite;
    button.leadsBack = true;
    // What pulses is a shine on the words: if they faded themselves, the button would look switched off.
    Text& words = *key.Object().GetComponentInChildren<Text>();
    words.color = kSunny;
    Text& shine = AddLabel(AddRect(words, "Shine").Stretch(), kContinue, kHeadText);
    shine.outline = 0;
    shine.shadowOffset = Vec2(0);
    return place.Object().AddComponent<ShopContinueButton>([&](ShopContinueButton& view) {
        view.button = &button;
        view.text = &shine;
    });
}

ShopMoneyButton& AddMoreMoney(RectTransform& column) {
    constexpr float kBelowHero = 0.23f;  // from the lower edge, as a fraction of the screen's height
    RectTransform& place = AddRect(column, "More money").SetAnchors({0.5f, kBelowHero});
    UIAdButton& button = AddAdButton(place.SetSizeDelta({400, 130}),
                                     ProposalManager::GetAdPlace(ProposalType::CoreShop), "+300");
    button.disabledTint = kWhite;
    Text& amount = *place.Object().GetComponentInChildren<Text>();
    AddIcon(*amount.Object().Parent()->Rectangle(), "coin", 70);
    return place.Object().AddComponent<ShopMoneyButton>([&](ShopMoneyButton& view) {
        view.button = &button;
        view.text = &amount;
    });
}

void AddScreen(Scene& scene) {
    RectTransform& canvas = AddCanvas(scene, "Shop", CanvasOrder::Windows);
    RectTransform& base = AddRect(canvas, "Screen").Stretch();
    RectTransform& column = AddSafeColumn(base);
    RectTransform& hero = AddRect(column, "Hero").SetAnchors({0.5f, 0.5f}).SetAnchoredPosition({0, -300});
    RectTransform& panel = AddRect(column, "Panel").SetSizeDelta({1080, 900}).SetAnchoredPosition({0, 130});
    Text& title =
        AddLabel(AddRect(panel, "Title").SetSizeDelta({980, 170}).SetAnchoredPosition({0, 440}), "", 70);
    title.verticalAlign = VerticalAlign::Bottom;  // near the cards, with one line or two
    title.wrap = false;                           // a long text shrinks instead

    canvas.Object().AddComponent<UIProposalScreen>([&](UIProposalScreen& screen) {
        screen.generalCanvasGroup = &base.Object().AddComponent<CanvasGroup>();
        screen.rollingCanvasGroup = &panel.Object().AddComponent<CanvasGroup>();
        screen.baseObject = &base.Object();
        screen.rollingPanel = &panel.Object();
        screen.flyInTarget = &hero.Object();
        screen.title = &title;
        RectTransform& row = AddRect(panel, "Row");
        screen.row = &row;
        const std::array flares{&AddFlare(row, 0), &AddFlare(row, 1), &AddFlare(row, 2)};
        for (int slot = 0; slot < 3; ++slot)
            screen.slots[static_cast<size_t>(slot)] = &AddSlot(row, slot, *flares[static_cast<size_t>(slot)]);
        screen.continueButton = &AddContinue(column);
        screen.moneyButton = &AddMoreMoney(column);
        screen.errors = &AddNotificator(column);
    });
}

// Sets the shop's camera so that the hero stands between the cards and the continue button.
void FrameHero(Scene& scene) {
    for (CameraController2* camera : scene.FindAll<CameraController2>())
        camera->proposalStart =
            camera->proposalShop = {.shift = {0, 0, -4.3f}, .angle = 46, .distance = 0.95f};
}

}  // namespace

void AddLevelShop(Scene& scene) {
    SceneObject& shop = scene.Create("Shop");
    shop.AddComponent<ProposalManager>([](ProposalManager& manager) { manager.generators = &LevelShops(); });
    shop.AddComponent<ProposalController>();
    shop.AddComponent<ProposalAnalytics>();
    shop.AddComponent<HeroFreeWeaponGiver>();
    AddScreen(scene);
    FrameHero(scene);
}

}  // namespace game
