#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/prop_model.h"

// The furniture of the ice base: cold steel, orange signal paint, and snow on everything that stands still.
namespace game {
namespace {
constexpr Color kSteel = Color::Hex(0x93a6c8), kDeepSteel = Color::Hex(0x35436b),
                kPale = Color::Hex(0xd5e2f2);
constexpr Color kSnow = Color::Hex(0xf7fbff), kIce = Color::Hex(0x9fe4ff), kDeepIce = Color::Hex(0x63bff0);
constexpr Color kSignal = Color::Hex(0xff7f32), kSignalYellow = Color::Hex(0xffc847),
                kSignalRed = Color::Hex(0xe5484d);
constexpr Color kGlow = Color::Hex(0x6ff3ff), kHeat = Color::Hex(0xffb65c);

PropModel Console(Color picture) {
    PropModel console;
    console.Box(kDeepSteel, {1.8f, 0.66f, 0.6f}, {0, 0, 0.1f})
        .Box(kSteel, {1.84f, 0.08f, 0.84f}, {0, 0.64f, 0});
    console.Box(kSteel, {1.84f, 0.5f, 0.12f}, {0, 0.7f, 0.3f}, {-12, 0, 0})
        .Box(kSignal, {1.84f, 0.06f, 0.16f}, {0, 1.16f, 0.2f});
    console.Shining();
    for (const float x : {-0.58f, 0.0f, 0.58f})
        console.Box(x == 0 ? picture : kGlow, {0.5f, 0.34f, 0.02f}, {x, 0.78f, 0.22f}, {-12, 0, 0});
    for (int key = 0; key < 7; ++key)
        console.Box(key % 3 ? kPale : kHeat, {0.1f, 0.02f, 0.08f},
                    {-0.66f + 0.22f * static_cast<float>(key), 0.72f, -0.22f});
    return console;
}

PropModel Stool() {
    PropModel stool;
    stool.Tube(kDeepSteel, 0.2f, 0.05f, {0, 0, 0}).Tube(kSteel, 0.05f, 0.38f, {0, 0.05f, 0});
    return stool.Tube(kSignal, 0.24f, 0.1f, {0, 0.42f, 0});
}

PropModel MapTable() {  // a glowing map of the ice field above a table
    PropModel table;
    table.Box(kSteel, {2, 0.14f, 1.1f}, {0, 0.6f, 0}).Box(kDeepSteel, {1.5f, 0.6f, 0.7f}, {0, 0, 0});
    table.Shining().Box(Color::Hex(0x2e8ed8), {1.76f, 0.02f, 0.86f}, {0, 0.735f, 0});
    for (int hill = 0; hill < 5; ++hill)
        table.Cone(kGlow, 0.15f, 0.02f, 0.1f + 0.06f * static_cast<float>(hill * 3 % 4),
                   {-0.6f + 0.3f * static_cast<float>(hill), 0.75f, hill % 2 ? 0.18f : -0.14f});
    return table;
}

PropModel Rack(int order) {
    constexpr Color kStock[] = {kSignal, kPale, kSignalYellow, kSteel, kSignalRed};
    PropModel rack;
    for (const float x : {-0.46f, 0.46f})
        for (const float z : {-0.17f, 0.18f}) rack.Box(kDeepSteel, {0.06f, 1.5f, 0.06f}, {x, 0, z});
    for (int row = 0; row < 4; ++row) {
        const float y = 0.08f + 0.47f * static_cast<float>(row);
        rack.Box(kSteel, {1, 0.05f, 0.44f}, {0, y, 0});
        if (row == 3) break;
        const Color color = kStock[(row * 2 + order) % 5], other = kStock[(row + order * 2 + 3) % 5];
        if ((row + order) % 2) {
            rack.Box(color, {0.42f, 0.3f, 0.34f}, {-0.22f, y + 0.05f, 0})
                .Box(other, {0.36f, 0.24f, 0.32f}, {0.24f, y + 0.05f, 0});
        } else {
            for (const float x : {-0.3f, 0.0f, 0.3f}) rack.Tube(color, 0.12f, 0.32f, {x, y + 0.05f, 0});
        }
    }
    return rack.Box(kSnow, {0.96f, 0.07f, 0.42f}, {0, 1.53f, 0});
}

PropModel ColdServers(int lamps) {
    PropModel rack;
    rack.Box(kPale, {0.96f, 1.58f, 0.76f}, {0, 0, 0}).Box(kSnow, {0.98f, 0.1f, 0.78f}, {0, 1.55f, 0});
    for (const float x : {-0.44f, 0.44f}) rack.Box(kSignal, {0.06f, 1.5f, 0.04f}, {x, 0.04f, 0.38f});
    for (int row = 0; row < 5; ++row)
        rack.Box(kDeepSteel, {0.76f, 0.2f, 0.03f}, {0, 0.12f + 0.28f * static_cast<float>(row), 0.38f});
    rack.Shining();
    for (int row = 0; row < 5; ++row)
        rack.Box((row + lamps) % 4 ? kGlow : kHeat, {0.4f, 0.05f, 0.02f},
                 {row % 2 ? -0.1f : 0.1f, 0.2f + 0.28f * static_cast<float>(row), 0.4f});
    return rack;
}

PropModel Crystals(int kind) {
    PropModel ice;
    ice.Ball(kSnow, {0.9f, 0.24f, 0.8f}, {0, -0.1f, 0});
    const auto spike = [&](Color color, float radius, float height, Vec3 at, Vec3 turn) {
        ice.Cone(color, radius, radius * 0.75f, height * 0.6f, at, turn);
        ice.Cone(color, radius * 0.75f, 0.01f, height * 0.4f, at + FromEuler(turn) * kUp * height * 0.6f,
                 turn);
    };
    spike(kIce, 0.17f, kind ? 0.9f : 1.2f, {0, 0, 0}, {4, 0, -5});
    spike(kDeepIce, 0.12f, 0.8f, {0.2f, 0, 0.05f}, {10, 0, -26});
    spike(kIce, 0.11f, 0.65f, {-0.18f, 0, 0.08f}, {12, 0, 28});
    spike(kDeepIce, 0.09f, 0.5f, {0, 0, -0.18f}, {-32, 0, 4});
    return ice;
}

PropModel SnowBike() {
    PropModel bike;
    for (const float z : {-0.24f, 0.24f}) {
        bike.Box(kDeepSteel, {0.7f, 0.06f, 0.1f}, {0.62f, 0, z})
            .Box(kSteel, {0.05f, 0.26f, 0.05f}, {0.6f, 0.05f, z});
    }
    bike.Box(kDeepSteel, {1.1f, 0.26f, 0.42f}, {-0.35f, 0, 0})
        .Box(kSignal, {0.9f, 0.3f, 0.52f}, {0.4f, 0.26f, 0}, {0, 0, -7});
    bike.Box(kDeepSteel, {0.8f, 0.18f, 0.36f}, {-0.42f, 0.34f, 0})
        .Box(kPale, {0.06f, 0.32f, 0.5f}, {0.24f, 0.5f, 0}, {0, 0, 25});
    bike.Box(kDeepSteel, {0.06f, 0.05f, 0.7f}, {0.05f, 0.72f, 0})
        .Box(kSnow, {0.5f, 0.05f, 0.3f}, {-0.5f, 0.51f, 0});
    return bike.Shining().Box(kHeat, {0.03f, 0.1f, 0.34f}, {0.86f, 0.33f, 0});
}

PropModel Floodlight() {
    PropModel light;
    for (const float turn : {0.0f, 120.0f, 240.0f})
        light.Box(kDeepSteel, {0.05f, 0.75f, 0.05f}, {0, 0.45f, 0}, {150, turn, 0});
    light.Tube(kSteel, 0.03f, 0.9f, {0, 0.45f, 0})
        .Box(kSignalYellow, {0.6f, 0.3f, 0.14f}, {0, 1.3f, 0}, {-20, 0, 0});
    return light.Shining().Box(Color::Hex(0xfff6d8), {0.52f, 0.22f, 0.03f}, {0, 1.32f, 0.08f}, {-20, 0, 0});
}

PropModel GasBottles() {
    PropModel bottles;
    int number = 0;
    for (const float x : {-0.13f, 0.13f}) {
        bottles.Tube(number++ ? kSignalYellow : kSignalRed, 0.12f, 0.85f, {x, 0, 0})
            .Cone(kSteel, 0.1f, 0.04f, 0.1f, {x, 0.85f, 0});
        bottles.Tube(kDeepSteel, 0.05f, 0.06f, {x, 0.95f, 0});
    }
    return bottles.Box(kDeepSteel, {0.54f, 0.06f, 0.06f}, {0, 0.5f, 0.12f});
}

PropModel Heater() {
    PropModel heater;
    heater.Box(kDeepSteel, {0.96f, 1.45f, 0.7f}, {0, 0.06f, 0})
        .Box(kSignal, {0.98f, 0.2f, 0.72f}, {0, 1.4f, 0});
    heater.Tube(kSteel, 0.14f, 0.3f, {0.22f, 1.58f, -0.1f}).Shining();
    for (int row = 0; row < 5; ++row)
        heater.Box(row % 2 ? kHeat : Color::Hex(0xff8a3c), {0.7f, 0.1f, 0.02f},
                   {0, 0.34f + 0.19f * static_cast<float>(row), 0.36f});
    return heater;
}

PropModel Generator() {
    PropModel generator;
    generator.Box(kSignalYellow, {0.9f, 0.6f, 0.6f}, {0, 0.14f, 0})
        .Box(kDeepSteel, {1, 0.14f, 0.68f}, {0, 0, 0});
    generator.Box(kDeepSteel, {0.5f, 0.3f, 0.03f}, {0.14f, 0.28f, 0.31f})
        .Tube(kSteel, 0.06f, 0.36f, {-0.3f, 0.7f, -0.1f});
    generator.Box(kSnow, {0.6f, 0.08f, 0.56f}, {0.14f, 0.73f, 0});
    return generator.Shining().Box(Color::Hex(0x5dff9c), {0.1f, 0.1f, 0.02f}, {-0.3f, 0.5f, 0.31f});
}

PropModel SteelLockers(Color door) {
    PropModel lockers;
    lockers.Box(kDeepSteel, {1, 1.46f, 0.46f}, {0, 0, 0}).Box(kSnow, {0.98f, 0.07f, 0.44f}, {0, 1.45f, 0});
    for (const float x : {-0.24f, 0.24f})
        lockers.Box(door, {0.42f, 1.3f, 0.04f}, {x, 0.08f, 0.23f})
            .Box(kPale, {0.3f, 0.24f, 0.02f}, {x, 1, 0.26f});
    // Skis lean on the doors: beside them there may be a wall.
    return lockers.Box(kSignal, {0.08f, 1.5f, 0.03f}, {0.34f, 0, 0.29f}, {0, 0, 5})
        .Box(kSignal, {0.08f, 1.5f, 0.03f}, {0.45f, 0, 0.29f}, {0, 0, 2});
}

PropModel IceBlocks(int order) {
    PropModel blocks;
    blocks.Box(kDeepSteel, {1.1f, 0.1f, 1.1f}, {0, 0, 0});
    blocks.Box(kIce, {0.56f, 0.52f, 1.04f}, {-0.25f, 0.1f, 0}, {0, 2, 0})
        .Box(kDeepIce, {0.46f, 0.5f, 0.98f}, {0.29f, 0.1f, 0}, {0, -3, 0});
    blocks.Box(kIce, {0.94f, 0.4f, 0.48f}, {0, 0.62f, order ? 0.2f : -0.2f}, {0, order ? 10.0f : -8.0f, 0});
    return blocks.Box(kSnow, {0.8f, 0.05f, 0.4f}, {0, 1.01f, order ? 0.2f : -0.2f},
                      {0, order ? 10.0f : -8.0f, 0});
}

PropModel Drum() {
    PropModel drum;
    drum.Tube(kSignal, 0.29f, 0.86f, {0, 0, 0});
    for (const float y : {0.26f, 0.56f}) drum.Tube(kDeepSteel, 0.3f, 0.05f, {0, y, 0});
    return drum.Ball(kSnow, {0.54f, 0.16f, 0.54f}, {0, 0.79f, 0});
}

PropModel HeatingPipes() {
    PropModel pipes;
    pipes.Tube(kSteel, 0.13f, 1, {0.5f, 0.3f, -0.06f}, {0, 0, 90})
        .Tube(kSignal, 0.07f, 1, {0.5f, 0.6f, -0.1f}, {0, 0, 90});
    pipes.Box(kDeepSteel, {0.08f, 0.68f, 0.3f}, {0, 0, -0.06f})
        .Box(kSnow, {0.6f, 0.05f, 0.16f}, {0.1f, 0.42f, -0.06f});
    return pipes.Cone(kIce, 0.04f, 0.005f, 0.2f, {0.3f, 0.2f, -0.05f}, {180, 0, 0});
}

PropModel Barrier() {
    PropModel fence;
    for (const float x : {-0.46f, 0.46f}) fence.Box(kDeepSteel, {0.08f, 0.95f, 0.08f}, {x, 0, 0});
    for (int stripe = 0; stripe < 5; ++stripe)
        fence.Box(stripe % 2 ? kPale : kSignal, {0.2f, 0.2f, 0.05f},
                  {-0.4f + 0.2f * static_cast<float>(stripe), 0.6f, 0});
    return fence.Box(kSteel, {1, 0.06f, 0.05f}, {0, 0.25f, 0}).Box(kSnow, {0.94f, 0.04f, 0.1f}, {0, 0.8f, 0});
}

PropModel Radar() {  // hangs on a wall behind it
    PropModel radar;
    radar.Box(kDeepSteel, {1.7f, 0.95f, 0.06f}, {0, 0.55f, 0}).Shining();
    radar.Box(Color::Hex(0x1f6fb5), {1.54f, 0.8f, 0.02f}, {0, 0.62f, 0.03f});
    for (const float y : {0.82f, 1.02f, 1.22f})
        radar.Box(Color::Hex(0x4fb4ea), {1.54f, 0.015f, 0.01f}, {0, y, 0.045f});
    for (const Vec2 dot : {Vec2{-0.5f, 0.9f}, {0.1f, 1.1f}, {0.45f, 0.76f}})
        radar.Box(kHeat, {0.09f, 0.09f, 0.01f}, {dot.x, dot.y, 0.05f});
    return radar;
}

PropModel SnowPile() {
    PropModel pile;
    pile.Ball(kSnow, {1, 0.64f, 0.9f}, {0, -0.16f, 0})
        .Ball(kPale, {0.6f, 0.44f, 0.6f}, {0.34f, -0.12f, 0.18f});
    return pile.Ball(kSnow, {0.5f, 0.4f, 0.5f}, {-0.2f, 0.16f, 0.1f});
}

PropModel Drill() {  // a drill for the ice
    PropModel drill;
    drill.Box(kDeepSteel, {1.5f, 0.2f, 1.5f}, {0, 0, 0});
    for (const float x : {-0.5f, 0.5f})
        for (const float z : {-0.5f, 0.5f})
            drill.Box(kSignal, {0.12f, 1.9f, 0.12f}, {x, 0.2f, z}, {z * -18, 0, x * 18});
    drill.Box(kSignalYellow, {0.8f, 0.3f, 0.8f}, {0, 1.7f, 0})
        .Tube(kSteel, 0.12f, 1.2f, {0, 0.6f, 0})
        .Cone(kPale, 0.02f, 0.26f, 0.45f, {0, 0.2f, 0});
    drill.Box(kSnow, {0.7f, 0.08f, 0.7f}, {0, 1.99f, 0});
    return drill.Shining().Tube(kGlow, 0.4f, 0.03f, {0, 0.2f, 0});
}

PropModel FrozenMan(bool surrenders) {  // a man frozen in a block of ice
    PropModel man;
    man.Box(kSnow, {1, 0.16f, 1}, {0, 0, 0}).Box(kDeepIce, {0.86f, 0.5f, 0.74f}, {0, 0.14f, 0}, {0, 6, 0});
    for (const float x : {-0.13f, 0.13f}) man.Box(kIce, {0.2f, 0.4f, 0.24f}, {x, 0.62f, 0});
    man.Box(kIce, {0.54f, 0.52f, 0.34f}, {0, 0.96f, 0}).Ball(kIce, Vec3(0.42f), {0, 1.46f, 0});
    man.Ball(kSnow, {0.44f, 0.16f, 0.44f}, {0, 1.78f, 0});
    const Vec3 right = surrenders ? Vec3{0, 0, -30} : Vec3{0, 0, -20};
    const Vec3 left = surrenders ? Vec3{0, 0, 30} : Vec3{20, 0, 145};
    man.Box(kDeepIce, {0.14f, 0.5f, 0.16f}, {0.28f, 1.36f, 0}, right)
        .Box(kDeepIce, {0.14f, 0.5f, 0.16f}, {-0.28f, 1.36f, 0}, left);
    for (const float x : {-0.4f, 0.3f}) man.Cone(kIce, 0.12f, 0.01f, 0.5f, {x, 0.1f, 0.4f}, {12, 0, x * -40});
    return man;
}

PropModel Flag() {
    PropModel flag;
    flag.Ball(kSnow, {0.4f, 0.2f, 0.4f}, {0, -0.06f, 0}).Tube(kDeepSteel, 0.025f, 1, {0, 0, 0});
    return flag.Box(kSignal, {0.4f, 0.24f, 0.03f}, {0.21f, 0.74f, 0}, {0, 12, 0});
}
}  // namespace

const FurnitureTable& IceBaseFurniture() {
    static const FurnitureTable all = {
        {"desk", Looks({Console(kHeat), Console(kGlow)}, kOfSteel)},
        {"chair", Looks({Stool()}, kOfSteel)},
        {"table", Looks({MapTable()}, kOfSteel)},
        {"shelf", Looks({Rack(0), Rack(1), Rack(2)}, kOfSteel)},
        {"servers", Looks({ColdServers(0), ColdServers(1)})},
        {"plant", Looks({Crystals(0), Crystals(1)}, kOfIce)},
        {"sofa", Looks({SnowBike()}, kOfSteel)},
        {"lamp", Looks({Floodlight()})},
        {"cooler", Looks({GasBottles()}, kOfSteel)},
        {"machine", Looks({Heater()})},
        {"copier", Looks({Generator()})},
        {"lockers", Looks({SteelLockers(kSteel), SteelLockers(kSignalYellow)})},
        {"pallet", Looks({IceBlocks(0), IceBlocks(1)}, kOfIce)},
        {"barrel", Looks({Drum()})},
        {"pipes", Looks({HeatingPipes()})},
        {"fence", Looks({Barrier()}, kOfSteel)},
        {"board", Looks({Radar()})},
        {"heap", Looks({SnowPile()}, kOfSnow)},
        {"statue", Looks({Drill()})},
        {"sculpture", Looks({FrozenMan(false), FrozenMan(true)}, kOfIce)},
        {"warning", Looks({Flag()})},
    };
    return all;
}

}  // namespace game
