#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/prop_model.h"

// The furniture of the train: red plush, green iron and brass, and a fire in the engine.
namespace game {
namespace {
constexpr Color kPlush = Color::Hex(0xc23b4a), kPlushLight = Color::Hex(0xe05a63),
                kCoachWood = Color::Hex(0x7a4a35);
constexpr Color kIron = Color::Hex(0x1f5a4c), kSoot = Color::Hex(0x243040), kBrass = Color::Hex(0xf2b441);
constexpr Color kLinen = Color::Hex(0xfdf8ee), kBlanket = Color::Hex(0x3f6fc9),
                kEngineRed = Color::Hex(0xd8403c);
constexpr Color kPoison = Color::Hex(0x62d12b);
constexpr Color kCoachLamp = Color::Hex(0xffd98a), kFire = Color::Hex(0xff8a2e),
                kEmber = Color::Hex(0xffd24a);

void AddBench(PropModel& model, float z, float back) {  // `back`: the side of its backrest, 1 or -1
    model.Box(kCoachWood, {1.5f, 0.26f, 0.5f}, {0, 0, z})
        .Box(kPlushLight, {1.5f, 0.16f, 0.52f}, {0, 0.26f, z});
    model.Box(kPlush, {1.5f, 0.62f, 0.16f}, {0, 0.3f, z + back * 0.28f});
    model.Box(kBrass, {1.54f, 0.05f, 0.2f}, {0, 0.92f, z + back * 0.28f});
}

PropModel Bench() {
    PropModel bench;
    AddBench(bench, 0.06f, -1);
    return bench;
}

PropModel Booth(bool eaten) {  // a laid table between two benches
    PropModel booth;
    AddBench(booth, -0.72f, -1);
    AddBench(booth, 0.72f, 1);
    booth.Box(kCoachWood, {0.16f, 0.6f, 0.16f}, kZero).Box(kLinen, {1.3f, 0.08f, 0.78f}, {0, 0.6f, 0});
    for (const float x : {-0.38f, 0.38f}) {
        booth.Tube(kBlanket, 0.17f, 0.02f, {x, 0.68f, 0.14f}).Tube(kLinen, 0.12f, 0.03f, {x, 0.68f, 0.14f});
        booth.Tube(eaten ? kEngineRed : kIron, 0.05f, 0.24f, {x + 0.1f, 0.68f, -0.22f});
    }
    booth.Tube(kBrass, 0.07f, 0.1f, {0, 0.68f, 0});
    return booth.Shining().Cone(kCoachLamp, 0.17f, 0.08f, 0.18f, {0, 0.78f, 0});
}

PropModel Berth(Color blanket) {  // two beds, one above the other, with the pillows at the wall
    PropModel berth;
    for (const float x : {-0.46f, 0.46f})
        for (const float z : {-0.94f, 0.94f}) berth.Box(kBrass, {0.07f, 1.5f, 0.07f}, {x, 0, z});
    for (const float y : {0.22f, 1.02f}) {
        berth.Box(kCoachWood, {0.98f, 0.12f, 1.96f}, {0, y, 0})
            .Box(kLinen, {0.88f, 0.14f, 1.86f}, {0, y + 0.1f, 0});
        berth.Box(blanket, {0.92f, 0.13f, 1.2f}, {0, y + 0.14f, 0.32f});
        berth.Box(kLinen, {0.6f, 0.12f, 0.34f}, {0, y + 0.22f, -0.68f});
    }
    for (const float y : {0.2f, 0.5f, 0.8f}) berth.Box(kBrass, {0.3f, 0.04f, 0.04f}, {0.2f, y, 0.99f});
    return berth;
}

PropModel Boiler() {  // the engine's boiler; its fire door faces the cars
    PropModel boiler;
    boiler.Box(kSoot, {2.1f, 0.4f, 5}, kZero);
    for (const float z : {-1.7f, 0.0f, 1.7f})
        for (const float x : {-1.06f, 0.96f})
            boiler.Tube(kEngineRed, 0.52f, 0.12f, {x, 0.5f, z}, {0, 0, -90})
                .Tube(kBrass, 0.14f, 0.16f, {x, 0.5f, z}, {0, 0, -90});
    boiler.Tube(kIron, 0.95f, 4.6f, {0, 1.2f, -2.2f}, {90, 0, 0});
    for (const float z : {-2.1f, -0.8f, 0.6f, 2.0f})
        boiler.Tube(kBrass, 0.98f, 0.12f, {0, 1.2f, z}, {90, 0, 0});
    boiler.Cone(kSoot, 0.26f, 0.4f, 0.7f, {0, 2, 1.7f}).Tube(kBrass, 0.42f, 0.08f, {0, 2.66f, 1.7f});
    boiler.Ball(kBrass, Vec3(0.7f), {0, 1.86f, 0.1f}).Tube(kEngineRed, 0.08f, 0.4f, {0, 2.05f, -1.3f});
    boiler.Tube(kSoot, 0.7f, 0.1f, {0, 1.2f, -2.34f}, {90, 0, 0});
    boiler.Shining().Tube(kFire, 0.5f, 0.06f, {0, 1.2f, -2.4f}, {90, 0, 0});
    return boiler.Tube(kEmber, 0.28f, 0.06f, {0, 1.1f, -2.44f}, {90, 0, 0});
}

PropModel Tank() {  // a leaking tank
    PropModel tank;
    tank.Box(kSoot, {1.9f, 0.3f, 5}, kZero);
    tank.Tube(kLinen, 0.9f, 4.8f, {0, 1.1f, -2.4f}, {90, 0, 0});
    for (const float z : {-2.3f, -1.2f, 1.1f, 2.2f}) tank.Tube(kSoot, 0.93f, 0.12f, {0, 1.1f, z}, {90, 0, 0});
    tank.Tube(kSoot, 0.36f, 0.14f, {0, 1.95f, 0}).Tube(kEngineRed, 0.28f, 0.1f, {0, 2.08f, 0});
    for (const float z : {-0.85f, 0.35f}) tank.Tube(kPoison, 0.95f, 0.5f, {0, 1.1f, z}, {90, 0, 0});
    return tank.Tube(kPoison, 0.6f, 0.1f, {0, 1.1f, -2.48f}, {90, 0, 0});
}
}  // namespace

const FurnitureTable& TrainFurniture() {
    static const FurnitureTable all = {
        {"bench", Looks({Bench()})},
        {"booth", Looks({Booth(false), Booth(true)})},
        {"berth", Looks({Berth(kBlanket), Berth(kPlush)})},
        {"boiler", Looks({Boiler()})},
        {"tank", Looks({Tank()})},
    };
    return all;
}

}  // namespace game
