#include "templates/events/chests/event_chests.h"

#include <array>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/core/text/localized_string.h"
#include "game/economy/prizes/place_generators.h"
#include "game/events/framework/event_settings.h"
#include "game/screens/chests/chest_info_popup.h"
#include "templates/events/chests/chest_icons.h"
#include "templates/screens/rewards/chest_models.h"
#include "templates/widgets/windows.h"

namespace game {
namespace {

const LocalizedString kSmallChest{"loc_chest_small", "SMALL CHEST"};
const LocalizedString kBigChest{"loc_chest_big", "BIG CHEST"};
const LocalizedString kSpinChance{"loc_chest_spin", "A SPIN OF THE WHEEL"};

constexpr int kIcon = 320;  // pixels

struct EventChest {
    EventType event;
    int index;
    const char* icon;  // icon of the closed chest; with "_open" appended, of the open one
    const LocalizedString& name;
    int model;  // index in ChestModels()
    ChestColors colors;
};
const std::array<EventChest, 4> kChests{{
    {EventType::Tesla,
     0,
     "tower_chest_small",
     kSmallChest,
     0,
     {Color::Hex(0xE58A3C), Color::Hex(0xB5622B), Color::Hex(0x7A3A18), Color::Hex(0xDDE5F5),
      Color::Hex(0x8E9BBE), Color::Hex(0x2A8CF0)}},
    {EventType::Tesla,
     1,
     "tower_chest_big",
     kBigChest,
     2,
     {Color::Hex(0xB878FF), Color::Hex(0x7A3FE0), Color::Hex(0x4A1F9C), Color::Hex(0xFFD23F),
      Color::Hex(0xF59B16), Color::Hex(0x2FB457), true}},
    {EventType::IceBase,
     0,
     "ice_chest_small",
     kSmallChest,
     3,
     {Color::Hex(0xA4ECFF), Color::Hex(0x4FB4E8), Color::Hex(0x2672B8), kWhite, Color::Hex(0xA9BEDD),
      Color::Hex(0x2A8CF0)}},
    {EventType::IceBase,
     1,
     "ice_chest_big",
     kBigChest,
     4,
     {Color::Hex(0x7FA8FF), Color::Hex(0x3F5FE0), Color::Hex(0x24349C), Color::Hex(0xFFD23F),
      Color::Hex(0xF59B16), Color::Hex(0xF5405E), true}},
}};

// Reads the contents from the pack from which rewards are drawn, so that the description can't differ from
// it.
ChestContents ContentsOf(const RewardPack& pack) {
    const RewardOffer& offer = pack.offers.front();
    const auto least = [](const RewardOffer::Range& range) { return BeautifyNumber(range[0]); };
    const auto most = [](const RewardOffer::Range& range) { return BeautifyNumber(range[1] - 1); };
    return {.MinMoney = least(offer.moneyRange),
            .MaxMoney = most(offer.moneyRange),
            .MinTokens = least(offer.tokensRange),
            .MaxTokens = most(offer.tokensRange),
            .MinShards = least(offer.shardsRange),
            .MaxShards = most(offer.shardsRange),
            .MinGems = least(offer.gemsRange),
            .MaxGems = most(offer.gemsRange),
            .RollChance = pack.bestPrize.probability};
}

void DressChests() {
    for (const EventChest& chest : kChests) {
        const std::string open = std::string(chest.icon) + "_open";
        if (Icons::Has(open)) return;
        Icons::Register(chest.icon, [&chest](Drawing& d) { DrawClosedChest(d, chest.colors); });
        Icons::Register(open, [&chest](Drawing& d) { DrawOpenChest(d, chest.colors); });
        const EventChestRewardGenerator& rewards = GetEventSettings(chest.event).ChestRewardGenerator();
        const auto index = static_cast<size_t>(chest.index);
        ChestSettings& settings = ChestSettings::all.at(chest.event).at(index);
        settings.ChestVisual = &ChestModels()[static_cast<size_t>(chest.model)];
        settings.ChestIconLocked = Icons::Get(chest.icon, kIcon);
        settings.ChestIconUnlocked = Icons::Get(open, kIcon);
        settings.ChestVisualData = ContentsOf(rewards.firstRewardPacks.at(index));
    }
}

// --- descriptions of the contents

struct Amounts {
    Text *money, *tokens, *shards, *chance;
    Image* shardsIcon;
};

// An icon with an amount beside it.
Text& AddAmount(RectTransform& row, std::string_view icon, float size, Image** image = nullptr) {
    RectTransform& place = AddPlace(row, std::string(icon), {0, 0});
    Image& picture = AddIcon(place, icon, size, {0.5f, 1}, {0, -size / 2});
    if (image) *image = &picture;
    RectTransform& words = AddRect(place, "Amount").Attach({0.5f, 0});
    return AddLabel(words.SetSizeDelta({place.Size().x, 64}), "", kHeadText);
}

Amounts AddAmounts(RectTransform& row, float icon) {
    Amounts amounts{};
    row.Object().GetComponent<Row>()->fillLength = true;
    amounts.money = &AddAmount(row, "coin", icon);
    amounts.tokens = &AddAmount(row, "token", icon);
    amounts.shards = &AddAmount(row, "shard", icon, &amounts.shardsIcon);
    return amounts;
}

void Fill(UIChestInfo& info, const Amounts& amounts) {
    info.moneyText = amounts.money;
    info.tokensText = amounts.tokens;
    info.shardsText = amounts.shards;
    info.rollChanceText = amounts.chance;
    info.shardsIcon = amounts.shardsIcon;
    info.gemsSprite = Icons::Get("gem");
}

Text& AddSpinChance(RectTransform& place) {
    AddCard(place);
    AddIcon(place, "wheel", 130, {0, 0.5f}, {84, 0});
    AddLabel(AddRect(place, "Words").Stretch(160, 170), kSpinChance, kBodyText);
    RectTransform& chance = AddRect(place, "Chance").Attach({1, 0.5f}).SetSizeDelta({160, 100});
    return AddLabel(chance.SetAnchoredPosition({-16, 0}), "", kHeadText, kSunny);
}

void BuildPopupInfo(SceneObject& object, const EventChest& chest) {
    constexpr Vec2 kPanel{880, 980};
    RectTransform& panel = AddPanel(object.AddComponent<RectTransform>().SetSizeDelta(kPanel), chest.name);
    UIButton& close = AddCloseButton(panel);
    RectTransform& body = AddRect(panel, "Body").Stretch(48, 48, 180, 48);
    RectTransform& picture = AddRect(body, "Picture").Attach({0.5f, 1}).SetSizeDelta({784, 300});
    AddIcon(picture, "rays", 420, Vec2(0.5f), Vec2(0), chest.colors.lid);
    AddIcon(picture, chest.icon, 280);
    RectTransform& row = AddRow(AddRect(body, "Amounts").Attach({0.5f, 1}).SetSizeDelta({784, 200}));
    row.SetAnchoredPosition({0, -320});
    Amounts amounts = AddAmounts(row, 130);
    RectTransform& spin = AddRect(body, "Spin").Attach({0.5f, 1}).SetSizeDelta({784, 130});
    amounts.chance = &AddSpinChance(spin.SetAnchoredPosition({0, -544}));
    // The button lies over the panel's lower edge, where the player surely sees it.
    RectTransform& key = AddRect(panel, "Open").SetAnchors({0.5f, 0}).SetSizeDelta({460, 160});
    UIButton& open = AddButton(key, {.label = "0", .icon = "gem", .look = kOrangeKey});
    open.soundType = UIButton::SoundType::None;  // the purchase plays the click
    UIChestInfo& info = object.AddComponent<UIChestInfo>([&](UIChestInfo& part) {
        Fill(part, amounts);
        part.unlockButton = &open;
        part.unlockPriceText = key.Object().GetComponentInChildren<Text>(true);
    });
    close.Clicked.Add<&UIChestInfo::Close>(&info);
    open.Clicked.Add<&UIChestInfo::ClickUnlock>(&info);
}

// The contents shown beside a chest that is about to be opened, without a button to buy it.
void BuildScreenInfo(SceneObject& object) {
    RectTransform& card = AddCard(object.AddComponent<RectTransform>().SetSizeDelta({820, 230}));
    RectTransform& row = AddRow(AddRect(card, "Amounts").Stretch(16, 16, 16, 10));
    const Amounts amounts = AddAmounts(row, 130);
    object.AddComponent<UIChestInfo>([&](UIChestInfo& part) { Fill(part, amounts); });
}

const Template kScreenInfo{"Chest info", BuildScreenInfo};

UIChestInfoPrefabBindings PopupInfos() {
    static const std::vector<Template> templates = [] {
        std::vector<Template> made;
        for (const EventChest& chest : kChests)
            made.push_back({"Chest info", [&chest](SceneObject& object) { BuildPopupInfo(object, chest); }});
        return made;
    }();
    UIChestInfoPrefabBindings bindings;
    for (size_t i = 0; i < kChests.size(); ++i) {
        if (kChests[i].index == 0) bindings.entries.push_back({kChests[i].event, {}});
        bindings.entries.back().Prefabs.push_back(&templates[i]);
    }
    return bindings;
}

IChestInfo* MakeScreenInfo(Component& parent, const ChestScreenModel& model) {
    if (!ChestSettings::all.contains(model.EventType)) return nullptr;
    auto* info = Instantiate(kScreenInfo, &parent.Object()).GetComponent<UIChestInfo>();
    info->Build(model.Chest.ChestVisualData, model.EventType);
    return info;
}

}  // namespace

void AddEventChests(SharedScreens& screens) {
    DressChests();
    UIChestScreen::makeChestInfo = MakeScreenInfo;
    screens.services.AddComponent<EventChestInfoPopupController>();
    RectTransform& window = AddRect(screens.windows, "Chest contents").Stretch();
    AddShade(window);
    CanvasGroup& group = window.Object().GetOrAddComponent<CanvasGroup>();
    RectTransform& place = AddRect(window, "Place");
    window.Object().AddComponent<UIEventChestInfoPopup>([&](UIEventChestInfoPopup& popup) {
        popup.canvasGroup = &group;
        popup.infoParent = &place.Object();
        popup.bindings = PopupInfos();
    });
}

}  // namespace game
