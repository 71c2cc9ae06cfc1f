#include "game/screens/results/contracts_screen.h"
#include "engine/canvas/drawing.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"
#include "game/screens/results/contract_card.h"
#include "game/screens/results/location_bar.h"
#include "templates/screens/results/result_screen_parts.h"

namespace game {
namespace {

const LocalizedString kTarget{"loc_target", "TARGET"};
const LocalizedString kEliminated{"loc_eliminated", "ELIMINATED!"};
const LocalizedString kNewLocation{"loc_new_location", "NEW LOCATION!"};
const LocalizedString kNextContract{"loc_next_contract", "NEXT CONTRACT"};
const LocalizedString kHostages{"loc_hostages_card", "HOSTAGES"};

constexpr Vec2 kCard{350, 560};
constexpr float kRowPerCard = 185;  // canvas units from the first card to the last, for each card in the row
constexpr float kNode = 78, kLocation = 104;
constexpr float kNewLocationScale = 5;  // to which the picture of the next location grows
constexpr int kHostagesMoney = 100;     // for a contract without a boss

// --- the cards

struct CardParts {
    RectTransform& card;
    RectTransform& picture;  // place for the picture of the contract's boss or hostages
    Image& location;
};

Image& AddFace(RectTransform& place, Color color, RectStyle style) {
    return place.Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
        image.style = style;
        image.raycastTarget = false;
    });
}

CardParts AddCardParts(SceneObject& object) {
    RectTransform& card = object.AddComponent<RectTransform>().SetSizeDelta(kCard);
    object.AddComponent<CanvasGroup>();
    AddFace(card, kWhite,
            {.radius = 40, .outline = 8, .outlineColor = kInk, .shadow = 24, .shadowOffset = {0, -14}});
    RectTransform& picture = AddRect(card, "Picture").Stretch(22, 22, 92, 132);
    AddFace(picture, kSlate, {.radius = 26, .below = kNight});
    Image& location = AddIcon(picture, "home", 230, Vec2(0.5f), {0, 30}, kWhite.WithAlpha(0.35f));
    return {card, picture, location};
}

template <typename Card>
void FillCard(const CardParts& parts, const std::function<void(Card&)>& setUp) {
    RectTransform& card = parts.card;
    RectTransform& header = AddRect(card, "Header").SetAnchors({0.5f, 1}).SetSizeDelta({kCard.x - 40, 60});
    Text& contract = AddLabel(header.SetAnchoredPosition({0, -48}), "", kBodyText);
    Image& coin = AddIcon(card, "coin", 78, {0.5f, 0}, {-70, 62});
    RectTransform& amount = AddRect(card, "Money").SetAnchors({0.5f, 0}).SetSizeDelta({170, 80});
    Text& money = AddLabel(amount.SetAnchoredPosition({50, 62}), "", kHeadText, kSunny);
    Image& cross = AddIcon(card, "cross", 330, Vec2(0.5f), {0, 20}, kRedKey.below);
    RectTransform& plain = AddRect(card, "Small").Stretch();
    AddFace(plain, kSlate, {.radius = 40, .outline = 20, .outlineColor = kWhite});
    card.Object().AddComponent<Card>([&](Card& part) {
        part.baseTransform = &card;
        part.darkenBase = Color::Hex(0x8590BE);
        part.headerTransform = &header;
        part.contractText = &contract;
        part.moneyText = &money;
        part.canvasGroup = card.template GetComponent<CanvasGroup>();
        part.moneyImage = &coin;
        part.baseImage = card.template GetComponent<Image>();
        part.crossImage = &cross;
        part.fakeCard = &plain.Object();
        part.moneyIncreasedColor = kGreenKey.top;
        setUp(part);
    });
}

const Template& KillTargetCard() {
    static const Template card{
        "Target", [](SceneObject& object) {
            const CardParts parts = AddCardParts(object);
            Image& boss = AddIcon(parts.picture, "skull", 290, Vec2(0.5f), {0, 14});
            RectTransform& line =
                AddRect(parts.picture, "Name").SetAnchors({0, 0}, {1, 0}).SetSizeDelta({-16, 54});
            Text& name = AddLabel(line.SetAnchoredPosition({0, 32}), "", kSmallText);
            FillCard<UIKillTargetCard>(parts, [&](UIKillTargetCard& part) {
                part.locationImage = &parts.location;
                part.fullSizeBossImage = &boss;
                part.bossNameText = &name;
            });
        }};
    return card;
}

const Template& HostagesCard() {
    static const Template card{
        "Hostages", [](SceneObject& object) {
            const CardParts parts = AddCardParts(object);
            AddIcon(parts.picture, "person", 230, Vec2(0.5f), {0, 20}, kSunny);
            RectTransform& line =
                AddRect(parts.picture, "Name").SetAnchors({0, 0}, {1, 0}).SetSizeDelta({-16, 54});
            AddLabel(line.SetAnchoredPosition({0, 32}), kHostages, kSmallText);
            FillCard<UIHostagesCard>(parts,
                                     [&](UIHostagesCard& part) { part.locationImage = &parts.location; });
        }};
    return card;
}

// --- the bar

void RegisterNodes() {
    if (Icons::Has("contract_open")) return;
    const auto disc = [](const char* name, Color top, Color below) {
        Icons::Register(name, [=](Drawing& d) {
            d.Fill(Contour::Circle(50, 50, 42), top, below);
            d.Rim(7, kInk);
        });
    };
    disc("contract_open", kSlate, kDeepSlate);
    disc("contract_done", kGreenKey.top, kGreenKey.below);
}

const Template& BarNode() {
    static const Template node{"Contract", [](SceneObject& object) {
                                   RectTransform& place =
                                       object.AddComponent<RectTransform>().SetSizeDelta(Vec2(kNode));
                                   object.AddComponent<UILocationBarNode>([&](UILocationBarNode& part) {
                                       part.backImage = &AddIcon(place, "contract_open", kNode);
                                       part.tickImage = &AddIcon(place, "check", kNode * 0.62f);
                                       part.backEmpty = Icons::Get("contract_open");
                                       part.backCompleted = Icons::Get("contract_done");
                                   });
                               }};
    return node;
}

UILocationBar& AddLocationBar(RectTransform& column) {
    RegisterNodes();
    RectTransform& bar = AddRect(column, "Location").SetAnchors({0.5f, 1}).SetSizeDelta({640, 130});
    AddFace(bar.SetAnchoredPosition({0, -640}), kNight, {.radius = 65, .outline = 8, .outlineColor = kInk});
    bar.Object().AddComponent<Row>().spacing = 26;
    Image& here = AddIcon(bar, "home", kLocation);
    Image& next = AddIcon(bar, "home", kLocation);
    return bar.Object().AddComponent<UILocationBar>([&](UILocationBar& part) {
        part.locationBarNode = &BarNode();
        part.leftLocImage = &here;
        part.rightLocImage = &next;
    });
}

}  // namespace

void AddContractsScreen(SharedScreens& screens) {
    const ScreenFrame frame = AddScreen(screens.windows, "Contracts");
    RectTransform& column = frame.column;
    Image& shade = AddShade(frame.window);
    shade.Object().SetSiblingIndex(0);
    Image& ninja = AddIcon(column, "outfit_default", 230, {0.5f, 1}, {0, -250});
    Text& target = AddHeadline(column, kTarget, 410, kHeadText);
    Text& eliminated = AddHeadline(column, kEliminated, 500, kBigText, kSunny);

    Image& rays = AddIcon(column, "rays", 1300, Vec2(0.5f), {0, -60}, kSunny.WithAlpha(0.6f));
    UILocationBar& bar = AddLocationBar(column);
    RectTransform& middle = AddRect(column, "Cards").SetSizeDelta(Vec2(0)).SetAnchoredPosition({0, -110});
    Image& newLocation = AddIcon(column, "home", kLocation, Vec2(0.5f), {0, -60});
    newLocation.Object().SetLocalScale(kNewLocationScale);
    Text& unlocked =
        AddLabel(AddRect(column, "New location").SetSizeDelta({1000, 130}).SetAnchoredPosition({0, -460}),
                 kNewLocation, kBigText, kSunny);
    UIButton& go = AddButton(AddKeyPlace(column, "Go", 250, {640, 180}), {.label = kNextContract});
    go.disabledTint = kWhite;                  // stays bright: it is disabled only when the screen closes
    go.soundType = UIButton::SoundType::None;  // UIBossContractsScreen plays the click

    frame.window.Object().AddComponent<UIBossContractsScreen>([&](UIBossContractsScreen& screen) {
        screen.cardsShift = {kRowPerCard, 0};
        screen.shadeImage = &shade;
        screen.ninjaImage = &ninja;
        screen.targetText = &target;
        screen.eliminatedText = &eliminated;
        screen.locationProgressBar = &bar;
        screen.cardCenter = &middle;
        screen.newLocationRT = &newLocation.Rectangle();
        screen.newLocation = &newLocation;
        screen.goButton = &go;
        screen.locationUnlocked = &unlocked;
        screen.rays = &rays;
        screen.cardBuilder = {.killTargetCard = &KillTargetCard(),
                              .hostagesCard = &HostagesCard(),
                              .moneyFromHostages = kHostagesMoney};
    });
}

}  // namespace game
