#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/prop_model.h"

// The furniture of the office: warm wood, white metal and many plants.
namespace game {
namespace {
constexpr Color kWood = Color::Hex(0xd39a5f), kDarkWood = Color::Hex(0x99653f);
constexpr Color kCream = Color::Hex(0xf6f1e7), kMetal = Color::Hex(0xa9b4c6), kDark = Color::Hex(0x353c52);
constexpr Color kOrange = Color::Hex(0xff9838), kTeal = Color::Hex(0x27a599), kRed = Color::Hex(0xe0584b);
constexpr Color kBlue = Color::Hex(0x4a82d4), kYellow = Color::Hex(0xffce4d);
constexpr Color kLeaf = Color::Hex(0x4fb25f), kDarkLeaf = Color::Hex(0x378a51);
constexpr Color kScreen = Color::Hex(0x7fe0ff), kLamp = Color::Hex(0xffefb8);

PropModel Desk(Color papers) {
    PropModel desk;
    desk.Box(kWood, {1.8f, 0.07f, 0.8f}, {0, 0.69f, 0}).Box(kCream, {0.42f, 0.66f, 0.7f}, {0.65f, 0.03f, 0});
    for (const float y : {0.12f, 0.34f, 0.56f}) desk.Box(kMetal, {0.2f, 0.03f, 0.03f}, {0.65f, y, -0.36f});
    desk.Box(kCream, {0.08f, 0.69f, 0.7f}, {-0.82f, 0, 0});
    desk.Box(kDark, {0.22f, 0.03f, 0.16f}, {-0.1f, 0.76f, 0.18f})
        .Box(kDark, {0.05f, 0.16f, 0.04f}, {-0.1f, 0.76f, 0.18f});
    desk.Box(kDark, {0.66f, 0.4f, 0.05f}, {-0.1f, 0.88f, 0.18f});
    desk.Box(kMetal, {0.46f, 0.02f, 0.15f}, {-0.1f, 0.76f, -0.18f});
    desk.Box(papers, {0.24f, 0.05f, 0.32f}, {0.55f, 0.76f, 0.05f}, {0, 12, 0});
    desk.Tube(kRed, 0.045f, 0.1f, {-0.6f, 0.76f, -0.12f});
    desk.Shining().Box(kScreen, {0.58f, 0.32f, 0.01f}, {-0.1f, 0.92f, 0.15f});
    return desk;
}

PropModel Chair(Color seat) {
    PropModel chair;
    for (const float turn : {0.0f, 60.0f, 120.0f})
        chair.Box(kDark, {0.52f, 0.05f, 0.06f}, {0, 0.02f, 0}, {0, turn, 0});
    chair.Tube(kMetal, 0.04f, 0.4f, {0, 0.05f, 0}).Box(seat, {0.48f, 0.1f, 0.46f}, {0, 0.42f, 0});
    return chair.Box(seat, {0.46f, 0.5f, 0.1f}, {0, 0.56f, -0.22f}, {-8, 0, 0});
}

PropModel Table() {
    PropModel table;
    table.Box(kWood, {2, 0.09f, 1.1f}, {0, 0.68f, 0}).Box(kDarkWood, {1.4f, 0.1f, 0.5f}, {0, 0, 0});
    table.Box(kCream, {0.3f, 0.6f, 0.3f}, {-0.5f, 0.09f, 0})
        .Box(kCream, {0.3f, 0.6f, 0.3f}, {0.5f, 0.09f, 0});
    table.Box(kCream, {0.26f, 0.02f, 0.34f}, {-0.5f, 0.77f, 0.2f}, {0, 8, 0});
    return table.Box(kYellow, {0.26f, 0.02f, 0.34f}, {0.45f, 0.77f, -0.2f}, {0, -14, 0})
        .Tube(kTeal, 0.05f, 0.1f, {0.1f, 0.77f, 0.1f});
}

PropModel Shelf(int order) {
    constexpr Color kBooks[] = {kOrange, kTeal, kCream, kRed, kBlue, kYellow, kCream, kTeal};
    PropModel shelf;
    shelf.Box(kDarkWood, {0.98f, 1.54f, 0.06f}, {0, 0, -0.2f});
    for (const float x : {-0.47f, 0.47f}) shelf.Box(kWood, {0.06f, 1.55f, 0.44f}, {x, 0, 0});
    for (const float y : {0.05f, 0.54f, 1.03f, 1.5f}) shelf.Box(kWood, {0.96f, 0.05f, 0.44f}, {0, y, 0});
    for (int row = 0; row < 4; ++row) {
        for (int book = 0; book < 4; ++book) {
            const int pick = (row * 3 + book * 5 + order * 2) % 8;
            const float height = 0.28f + 0.03f * static_cast<float>(pick % 4);
            const float x = -0.33f + 0.21f * static_cast<float>(book);
            if (row == 3 && book != 1 + order % 2) continue;
            shelf.Box(kBooks[pick], {0.18f, height, 0.3f},
                      {x, 0.1f + 0.49f * static_cast<float>(row) - (row == 3 ? 0.02f : 0), 0.03f});
        }
    }
    return shelf;
}

PropModel Servers(int lamps) {
    PropModel rack;
    rack.Box(kDark, {0.96f, 1.6f, 0.76f}, {0, 0, 0}).Box(kMetal, {0.84f, 0.06f, 0.64f}, {0, 1.58f, 0});
    for (int row = 0; row < 6; ++row)
        rack.Box(kMetal, {0.82f, 0.16f, 0.03f}, {0, 0.12f + 0.23f * static_cast<float>(row), 0.38f});
    rack.Shining();
    for (int row = 0; row < 6; ++row)
        for (int lamp = 0; lamp < 3; ++lamp)
            rack.Box(
                (row * 2 + lamp + lamps) % 5 ? Color::Hex(0x5dff9c) : kOrange, {0.07f, 0.05f, 0.02f},
                {-0.3f + 0.13f * static_cast<float>(lamp), 0.18f + 0.23f * static_cast<float>(row), 0.4f});
    return rack.Box(kScreen, {0.6f, 0.015f, 0.05f}, {0, 1.64f, 0.2f});
}

PropModel Plant(int kind) {
    PropModel plant;
    plant.Cone(kind ? kTeal : kCream, 0.2f, 0.27f, 0.42f, {0, 0, 0})
        .Tube(kDarkWood, 0.22f, 0.02f, {0, 0.41f, 0});
    if (kind == 0) {  // a bush of long leaves
        for (int leaf = 0; leaf < 9; ++leaf) {
            const auto turn = static_cast<float>(leaf) * 40;
            plant.Cone(leaf % 2 ? kLeaf : kDarkLeaf, 0.09f, 0.01f, 0.75f, {0, 0.4f, 0},
                       {leaf % 3 * 14.0f + 18, turn, 0});
        }
        return plant;
    }
    plant.Tube(kDarkWood, 0.04f, 0.5f, {0, 0.4f, 0}).Ball(kDarkLeaf, {0.66f, 0.6f, 0.66f}, {0, 0.72f, 0});
    return plant.Ball(kLeaf, {0.5f, 0.46f, 0.5f}, {0.06f, 1.08f, 0.04f});
}

PropModel Sofa(Color cloth) {
    PropModel sofa;
    sofa.Box(cloth, {1.9f, 0.36f, 0.85f}, {0, 0.06f, 0}).Box(cloth, {1.9f, 0.42f, 0.24f}, {0, 0.38f, -0.3f});
    for (const float x : {-0.86f, 0.86f}) sofa.Box(cloth, {0.2f, 0.3f, 0.85f}, {x, 0.38f, 0});
    for (const float x : {-0.38f, 0.38f})
        sofa.Box(Lerp(cloth, kWhite, 0.25f), {0.72f, 0.12f, 0.56f}, {x, 0.4f, 0.1f});
    return sofa.Box(kYellow, {0.32f, 0.3f, 0.1f}, {0.5f, 0.5f, -0.1f}, {-20, 15, 0});
}

PropModel Lamp() {
    PropModel lamp;
    lamp.Tube(kDark, 0.17f, 0.04f, {0, 0, 0}).Tube(kMetal, 0.025f, 1.35f, {0, 0.04f, 0});
    return lamp.Shining().Cone(kLamp, 0.24f, 0.15f, 0.3f, {0, 1.3f, 0});
}

PropModel Cooler() {
    PropModel cooler;
    cooler.Box(kCream, {0.42f, 0.95f, 0.42f}, {0, 0, 0}).Box(kMetal, {0.26f, 0.16f, 0.04f}, {0, 0.62f, 0.2f});
    return cooler.Tube(Color::Hex(0x7fd4ff), 0.17f, 0.42f, {0, 0.95f, 0})
        .Box(kRed, {0.06f, 0.05f, 0.05f}, {-0.08f, 0.8f, 0.22f});
}

PropModel Machine() {  // a vending machine for drinks and chocolate
    PropModel machine;
    machine.Box(kRed, {0.96f, 1.65f, 0.74f}, {0, 0, 0}).Box(kCream, {0.8f, 0.05f, 0.6f}, {0, 1.64f, 0});
    machine.Box(kDark, {0.26f, 1, 0.02f}, {0.31f, 0.5f, 0.37f})
        .Box(kDark, {0.5f, 0.16f, 0.02f}, {-0.14f, 0.14f, 0.37f});
    machine.Shining().Box(Color::Hex(0xe8fbff), {0.52f, 1, 0.02f}, {-0.14f, 0.5f, 0.37f}).Dull();
    for (int row = 0; row < 4; ++row)
        for (int item = 0; item < 3; ++item)
            machine.Box(
                (row + item) % 3 ? kOrange : kBlue, {0.1f, 0.15f, 0.03f},
                {-0.3f + 0.16f * static_cast<float>(item), 0.55f + 0.24f * static_cast<float>(row), 0.39f});
    return machine;
}

PropModel Copier() {
    PropModel copier;
    copier.Box(kCream, {0.9f, 0.84f, 0.64f}, {0, 0, 0}).Box(kDark, {0.92f, 0.08f, 0.66f}, {0, 0.84f, 0});
    copier.Box(kMetal, {0.6f, 0.1f, 0.5f}, {-0.1f, 0.92f, -0.02f})
        .Box(kCream, {0.3f, 0.03f, 0.4f}, {0.55f, 0.6f, 0}, {0, 0, 12});
    for (const float y : {0.1f, 0.32f}) copier.Box(kMetal, {0.7f, 0.16f, 0.02f}, {0, y, 0.32f});
    return copier.Shining().Box(Color::Hex(0x5dff9c), {0.16f, 0.02f, 0.1f}, {0.34f, 0.93f, 0.22f});
}

PropModel Lockers(Color door) {
    PropModel lockers;
    lockers.Box(kMetal, {1, 1.5f, 0.46f}, {0, 0, 0});
    for (const float x : {-0.24f, 0.24f}) {
        lockers.Box(door, {0.44f, 1.36f, 0.04f}, {x, 0.07f, 0.23f})
            .Box(kCream, {0.04f, 0.14f, 0.04f}, {x + 0.15f, 0.75f, 0.26f});
        for (const float y : {1.14f, 1.22f, 1.3f}) lockers.Box(kDark, {0.24f, 0.03f, 0.02f}, {x, y, 0.25f});
    }
    return lockers;
}

PropModel Pallet(int order) {
    constexpr Color kCarton = Color::Hex(0xd8ae7c), kTape = Color::Hex(0xf0d9b0);
    PropModel pallet;
    for (const float z : {-0.4f, 0.0f, 0.4f}) pallet.Box(kDarkWood, {1.1f, 0.1f, 0.12f}, {0, 0, z});
    pallet.Box(kWood, {1.1f, 0.05f, 1.1f}, {0, 0.1f, 0});
    const auto carton = [&](float size, Vec3 at, float turn) {
        pallet.Box(kCarton, Vec3(size), at, {0, turn, 0});
        pallet.Box(kTape, {0.1f, 0.012f, size * 0.98f}, at + kUp * size, {0, turn, 0});
    };
    carton(0.52f, {-0.26f, 0.15f, -0.26f}, 2);
    carton(0.5f, {0.27f, 0.15f, -0.26f}, -3);
    carton(0.5f, {-0.26f, 0.15f, 0.27f}, -2);
    carton(0.48f, {0.27f, 0.15f, 0.27f}, 4);
    carton(0.46f, order ? Vec3{-0.2f, 0.67f, -0.16f} : Vec3{0.18f, 0.66f, 0.1f}, order ? 20.0f : -15.0f);
    return pallet;
}

PropModel Barrel() {
    PropModel barrel;
    barrel.Tube(kTeal, 0.29f, 0.88f, {0, 0, 0}).Tube(kCream, 0.3f, 0.16f, {0, 0.36f, 0});
    return barrel.Tube(kDark, 0.24f, 0.02f, {0, 0.875f, 0}).Tube(kMetal, 0.05f, 0.05f, {0.12f, 0.88f, 0});
}

PropModel Pipes() {
    PropModel pipes;
    pipes.Tube(kOrange, 0.11f, 1, {0.5f, 0.32f, -0.06f}, {0, 0, 90})
        .Tube(kMetal, 0.07f, 1, {0.5f, 0.6f, -0.1f}, {0, 0, 90});
    return pipes.Box(kDark, {0.08f, 0.68f, 0.3f}, {0, 0, -0.06f})
        .Tube(kCream, 0.13f, 0.1f, {0.3f, 0.32f, -0.06f}, {0, 0, 90});
}

PropModel Fence() {  // a cord between two posts, for queues
    PropModel fence;
    for (const float x : {-0.46f, 0.46f})
        fence.Tube(kYellow, 0.11f, 0.04f, {x, 0, 0})
            .Tube(kYellow, 0.03f, 0.85f, {x, 0.04f, 0})
            .Ball(kYellow, Vec3(0.1f), {x, 0.86f, 0});
    return fence.Box(kRed, {0.46f, 0.06f, 0.05f}, {-0.2f, 0.7f, 0}, {0, 0, -14})
        .Box(kRed, {0.46f, 0.06f, 0.05f}, {0.2f, 0.7f, 0}, {0, 0, 14});
}

PropModel Board() {  // hangs on a wall behind it
    PropModel board;
    board.Box(kMetal, {1.7f, 0.95f, 0.05f}, {0, 0.55f, 0})
        .Box(kWhite, {1.58f, 0.83f, 0.03f}, {0, 0.61f, 0.02f});
    board.Box(kBlue, {0.5f, 0.04f, 0.01f}, {-0.4f, 1.24f, 0.04f})
        .Box(kRed, {0.7f, 0.04f, 0.01f}, {-0.3f, 1.12f, 0.04f});
    for (int bar = 0; bar < 4; ++bar)
        board.Box(bar == 3 ? kOrange : kTeal, {0.12f, 0.14f + 0.1f * static_cast<float>(bar), 0.01f},
                  {0.2f + 0.16f * static_cast<float>(bar), 0.7f, 0.04f});
    return board;
}

PropModel Heap() {  // rubbish bags
    PropModel heap;
    heap.Ball(kDark, {0.6f, 0.5f, 0.55f}, {-0.15f, 0, 0})
        .Ball(Color::Hex(0x454e6b), {0.5f, 0.44f, 0.5f}, {0.25f, 0, 0.1f});
    return heap.Ball(Color::Hex(0x3d4560), {0.44f, 0.4f, 0.42f}, {0.05f, 0.32f, -0.05f})
        .Box(kCream, {0.3f, 0.22f, 0.02f}, {0.32f, 0, 0.38f}, {-20, 10, 0});
}

PropModel Statue() {  // the founder, in gold
    constexpr Color kGold = Color::Hex(0xffc93c);
    PropModel statue;
    statue.Box(kCream, {1.5f, 0.22f, 1.5f}, {0, 0, 0})
        .Box(kDark, {1, 0.5f, 1}, {0, 0.22f, 0})
        .Box(kGold, {0.6f, 0.2f, 0.02f}, {0, 0.36f, 0.51f});
    statue.Box(kGold, {0.16f, 0.42f, 0.2f}, {-0.12f, 0.72f, 0})
        .Box(kGold, {0.16f, 0.42f, 0.2f}, {0.12f, 0.72f, 0});
    statue.Box(kGold, {0.5f, 0.5f, 0.3f}, {0, 1.12f, 0}).Ball(kGold, Vec3(0.38f), {0, 1.62f, 0});
    return statue.Box(kGold, {0.13f, 0.46f, 0.14f}, {0.28f, 1.5f, 0.05f}, {20, 0, -35})
        .Box(kGold, {0.13f, 0.42f, 0.14f}, {-0.3f, 1.16f, 0}, {0, 0, 14});
}

PropModel Art(bool cubes) {  // modern art
    constexpr Color kParts[] = {Color::Hex(0xff5a5f), Color::Hex(0x2f9bff), Color::Hex(0xffc93c)};
    PropModel art;
    art.Box(kCream, {0.9f, 0.5f, 0.9f}, {0, 0, 0}).Box(kDark, {0.5f, 0.12f, 0.02f}, {0, 0.2f, 0.45f});
    if (cubes) {
        for (int i = 0; i < 3; ++i)
            art.Box(kParts[i], Vec3(0.56f - 0.12f * static_cast<float>(i)),
                    {0, 0.5f + 0.46f * static_cast<float>(i), 0}, {0, 28.0f * static_cast<float>(i), 0});
        return art;
    }
    return art.Cone(kParts[1], 0.34f, 0.1f, 0.7f, {0, 0.5f, 0})
        .Ball(kParts[0], Vec3(0.56f), {0, 1.14f, 0})
        .Ball(kParts[2], Vec3(0.26f), {0.1f, 1.64f, 0});
}

PropModel Washer(Color laundry) {  // a washing machine; the laundry is money
    PropModel washer;
    washer.Box(kCream, {0.98f, 1.45f, 0.8f}, kZero).Box(kBlue, {1, 0.2f, 0.82f}, {0, 1.22f, 0});
    washer.Box(kMetal, {0.9f, 0.06f, 0.7f}, {0, 1.44f, 0}).Box(kMetal, {0.8f, 0.1f, 0.02f}, {0, 0.06f, 0.4f});
    washer.Tube(kMetal, 0.4f, 0.08f, {0, 0.7f, 0.38f}, {90, 0, 0})
        .Tube(kOrange, 0.05f, 0.05f, {0.36f, 1.32f, 0.4f}, {90, 0, 0})
        .Box(laundry, {0.5f, 0.05f, 0.34f}, {0.12f, 1.5f, 0.05f}, {0, 14, 0})
        .Box(laundry, {0.46f, 0.05f, 0.32f}, {0.08f, 1.55f, 0}, {0, -8, 0});
    washer.Shining().Tube(Color::Hex(0x8fe3ff), 0.31f, 0.1f, {0, 0.7f, 0.38f}, {90, 0, 0});
    return washer.Dull()
        .Box(laundry, {0.3f, 0.16f, 0.02f}, {-0.05f, 0.56f, 0.49f}, {0, 0, 24})
        .Box(laundry, {0.26f, 0.14f, 0.02f}, {0.08f, 0.72f, 0.49f}, {0, 0, -30});
}

PropModel Ingots(int order) {
    constexpr Color kGold = Color::Hex(0xffc93c), kPale = Color::Hex(0xffe07a);
    PropModel ingots;
    ingots.Box(kDark, {1.1f, 0.08f, 1.1f}, kZero);
    for (int layer = 0; layer < 3; ++layer) {
        const int bars = 4 - layer;
        for (int bar = 0; bar < bars; ++bar) {
            const float side = 0.26f * (static_cast<float>(bar) - static_cast<float>(bars - 1) / 2);
            for (const float half : {-0.25f, 0.25f})
                ingots.Box((bar + layer + order) % 3 ? kGold : kPale, {0.22f, 0.17f, 0.46f},
                           {side, 0.08f + 0.18f * static_cast<float>(layer), half});
        }
    }
    return ingots;
}

PropModel Sign() {  // a warning of a wet floor
    PropModel sign;
    sign.Box(kYellow, {0.34f, 0.6f, 0.04f}, {0, 0, 0.14f}, {-16, 0, 0})
        .Box(kYellow, {0.34f, 0.6f, 0.04f}, {0, 0, -0.14f}, {16, 0, 0});
    return sign.Box(kDark, {0.06f, 0.2f, 0.02f}, {0, 0.28f, 0.1f}, {-16, 0, 0});
}
}  // namespace

const FurnitureTable& OfficeFurniture() {
    static const FurnitureTable all = {
        {"desk", Looks({Desk(kCream), Desk(kYellow), Desk(kTeal)})},
        {"chair", Looks({Chair(kOrange)})},
        {"table", Looks({Table()})},
        {"shelf", Looks({Shelf(0), Shelf(1), Shelf(2), Shelf(3)})},
        {"servers", Looks({Servers(0), Servers(2)})},
        {"plant", Looks({Plant(0), Plant(1)})},
        {"sofa", Looks({Sofa(kTeal)})},
        {"lamp", Looks({Lamp()})},
        {"cooler", Looks({Cooler()})},
        {"machine", Looks({Machine()})},
        {"copier", Looks({Copier()})},
        {"lockers", Looks({Lockers(kBlue), Lockers(kOrange)})},
        {"pallet", Looks({Pallet(0), Pallet(1)})},
        {"barrel", Looks({Barrel()})},
        {"pipes", Looks({Pipes()})},
        {"fence", Looks({Fence()})},
        {"board", Looks({Board()})},
        {"heap", Looks({Heap()})},
        {"statue", Looks({Statue()})},
        {"sculpture", Looks({Art(false), Art(true)})},
        {"washer", Looks({Washer(kLeaf), Washer(kYellow)})},
        {"ingots", Looks({Ingots(0), Ingots(1)})},
        {"warning", Looks({Sign()})},
    };
    return all;
}

}  // namespace game
