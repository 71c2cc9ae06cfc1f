#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/prop_model.h"

// The furniture on the deck of a rich man's ship: white paint, teak, brass and red signal colour. Pieces that
// aren't listed here look as in the office.
namespace game {
namespace {
constexpr Color kTeak = Color::Hex(0xc98748), kDarkTeak = Color::Hex(0x8a5530), kRope = Color::Hex(0xe9cf94);
constexpr Color kHull = Color::Hex(0xf7f5ee), kNavy = Color::Hex(0x27406e), kLifeRed = Color::Hex(0xea4a3c);
constexpr Color kShipBrass = Color::Hex(0xf2b441), kShipIron = Color::Hex(0x3c4456);
constexpr Color kSea = Color::Hex(0x3fb6d6), kShipLamp = Color::Hex(0xffe39a);

PropModel ChartTable() {
    PropModel table;
    table.Box(kDarkTeak, {1.6f, 0.66f, 0.6f}, kZero).Box(kTeak, {1.8f, 0.08f, 0.8f}, {0, 0.66f, 0});
    table.Box(kSea, {1.3f, 0.02f, 0.6f}, {-0.1f, 0.74f, 0}, {0, 4, 0});
    for (const Vec2 island : {Vec2{-0.5f, 0.1f}, {0, -0.12f}, {0.3f, 0.14f}})
        table.Box(kRope, {0.22f, 0.015f, 0.14f}, {island.x, 0.755f, island.y}, {0, island.x * 90, 0});
    return table.Tube(kShipBrass, 0.09f, 0.08f, {0.72f, 0.74f, 0.16f});
}

PropModel DeckChair(Color cloth) {
    PropModel chair;
    for (const float x : {-0.22f, 0.22f})
        chair.Box(kTeak, {0.05f, 0.9f, 0.05f}, {x, 0, 0.2f}, {-32, 0, 0})
            .Box(kTeak, {0.05f, 0.5f, 0.05f}, {x, 0, -0.22f}, {30, 0, 0});
    chair.Box(cloth, {0.42f, 0.05f, 0.44f}, {0, 0.34f, 0});
    chair.Box(cloth, {0.42f, 0.55f, 0.05f}, {0, 0.36f, -0.2f}, {-24, 0, 0});
    return chair.Box(kHull, {0.14f, 0.56f, 0.06f}, {0, 0.36f, -0.2f}, {-24, 0, 0});
}

PropModel LifeVests(int order) {
    PropModel rack;
    rack.Box(kNavy, {1, 1.55f, 0.44f}, kZero).Box(kHull, {1.02f, 0.08f, 0.48f}, {0, 1.52f, 0});
    for (int row = 0; row < 3; ++row)
        for (const float x : {-0.24f, 0.24f}) {
            const float y = 0.1f + 0.48f * static_cast<float>(row);
            const bool isVest = (row + order + (x > 0)) % 2 == 0;
            rack.Box(isVest ? kLifeRed : kShipBrass, {0.38f, 0.36f, 0.1f}, {x, y, 0.2f})
                .Box(kHull, {0.38f, 0.07f, 0.11f}, {x, y + 0.14f, 0.2f});
        }
    return rack;
}

PropModel Palm() {
    PropModel palm;
    palm.Cone(kNavy, 0.18f, 0.25f, 0.36f, kZero).Tube(kHull, 0.26f, 0.06f, {0, 0.32f, 0});
    palm.Cone(kDarkTeak, 0.06f, 0.04f, 0.55f, {0, 0.36f, 0});
    for (int leaf = 0; leaf < 7; ++leaf)
        palm.Box(leaf % 2 ? Color::Hex(0x4fb56a) : Color::Hex(0x6fcf74), {0.13f, 0.5f, 0.03f}, {0, 0.88f, 0},
                 {62, 51.4f * static_cast<float>(leaf), 0});
    return palm;
}

PropModel ShipLantern() {
    PropModel lantern;
    lantern.Tube(kShipIron, 0.14f, 0.05f, kZero).Tube(kHull, 0.04f, 1.2f, {0, 0.05f, 0});
    lantern.Tube(kShipBrass, 0.13f, 0.05f, {0, 1.2f, 0}).Cone(kShipBrass, 0.15f, 0.03f, 0.12f, {0, 1.46f, 0});
    return lantern.Shining().Tube(kShipLamp, 0.11f, 0.22f, {0, 1.25f, 0});
}

PropModel Bollard() {
    PropModel bollard;
    bollard.Box(kShipIron, {0.5f, 0.08f, 0.42f}, kZero).Tube(kShipIron, 0.14f, 0.7f, {0, 0.06f, 0});
    bollard.Tube(kLifeRed, 0.2f, 0.12f, {0, 0.74f, 0});
    for (const float y : {0.2f, 0.3f, 0.4f}) bollard.Tube(kRope, 0.2f, 0.08f, {0, y, 0});
    return bollard;
}

PropModel Ventilator() {  // a pipe as thick as a man, with its mouth to the wind
    PropModel pipe;
    pipe.Tube(kShipIron, 0.42f, 0.12f, kZero).Tube(kHull, 0.34f, 1.1f, {0, 0.1f, 0});
    pipe.Ball(kHull, {0.8f, 0.8f, 0.8f}, {0, 0.86f, 0.02f});
    pipe.Tube(kHull, 0.43f, 0.2f, {0, 1.28f, 0.2f}, {90, 0, 0});
    return pipe.Tube(kLifeRed, 0.35f, 0.03f, {0, 1.28f, 0.4f}, {90, 0, 0});
}

PropModel Winch() {
    PropModel winch;
    winch.Box(kShipIron, {0.95f, 0.14f, 0.6f}, kZero);
    for (const float x : {-0.4f, 0.36f}) winch.Box(kLifeRed, {0.1f, 0.7f, 0.5f}, {x, 0.14f, 0});
    return winch.Tube(kRope, 0.24f, 0.66f, {0.32f, 0.5f, 0}, {0, 0, 90})
        .Tube(kShipBrass, 0.1f, 0.14f, {0.48f, 0.5f, 0}, {0, 0, 90});
}

PropModel Cargo(int order) {
    constexpr Color kFruit[] = {Color::Hex(0xffd23f), Color::Hex(0xff8f3c)};
    PropModel cargo;
    cargo.Box(kDarkTeak, {1.1f, 0.1f, 1.1f}, kZero);
    for (const float x : {-0.27f, 0.27f})
        for (const float z : {-0.27f, 0.27f}) {
            const bool isOpen = (x > 0) == (z > 0);
            cargo.Box(kTeak, {0.5f, 0.42f, 0.5f}, {x, 0.1f, z});
            if (isOpen)
                cargo.Ball(kFruit[order % 2], {0.44f, 0.26f, 0.44f}, {x, 0.42f, z});
            else
                cargo.Box(kRope, {0.52f, 0.06f, 0.1f}, {x, 0.5f, z});
        }
    return cargo.Box(kTeak, {0.54f, 0.4f, 0.54f}, {order ? 0.2f : -0.2f, 0.6f, 0}, {0, 18, 0});
}

PropModel RumBarrel() {
    PropModel barrel;
    barrel.Cone(kTeak, 0.24f, 0.3f, 0.44f, kZero).Cone(kTeak, 0.3f, 0.24f, 0.44f, {0, 0.44f, 0});
    for (const float y : {0.12f, 0.68f}) barrel.Tube(kShipIron, 0.285f, 0.07f, {0, y, 0});
    return barrel.Tube(kDarkTeak, 0.2f, 0.02f, {0, 0.88f, 0});
}

PropModel Railing() {
    PropModel rail;
    for (const float x : {-0.46f, 0.46f}) rail.Tube(kHull, 0.04f, 0.9f, {x, 0, 0});
    for (const float y : {0.3f, 0.56f}) rail.Box(kHull, {1, 0.04f, 0.04f}, {0, y, 0});
    rail.Box(kTeak, {1, 0.07f, 0.1f}, {0, 0.86f, 0});
    return rail.Tube(kLifeRed, 0.25f, 0.07f, {0, 0.46f, 0.04f}, {90, 0, 0})
        .Tube(kHull, 0.13f, 0.09f, {0, 0.46f, 0.04f}, {90, 0, 0});
}

PropModel RopeCoil() {
    PropModel coil;
    for (int turn = 0; turn < 4; ++turn)
        coil.Tube(turn % 2 ? kRope : Color::Hex(0xd6b878), 0.42f - 0.04f * static_cast<float>(turn), 0.11f,
                  {0, 0.1f * static_cast<float>(turn), 0});
    return coil.Tube(kDarkTeak, 0.16f, 0.02f, {0, 0.41f, 0});
}

PropModel Anchor() {
    PropModel anchor;
    anchor.Tube(kTeak, 0.72f, 0.16f, kZero).Tube(kShipBrass, 0.64f, 0.03f, {0, 0.16f, 0});
    anchor.Box(kNavy, {0.2f, 1.5f, 0.2f}, {0, 0.3f, 0}).Box(kNavy, {0.86f, 0.14f, 0.16f}, {0, 1.34f, 0});
    for (const float side : {-1.0f, 1.0f})
        anchor.Box(kNavy, {0.2f, 0.75f, 0.2f}, {0, 0.26f, 0}, {0, 0, -side * 62})
            .Cone(kNavy, 0.2f, 0.01f, 0.34f, {side * 0.6f, 0.56f, 0}, {0, 0, side * 14});
    return anchor.Tube(kShipBrass, 0.16f, 0.08f, {0, 1.84f, -0.04f}, {90, 0, 0});
}

PropModel Figurehead() {  // a golden swan
    PropModel swan;
    swan.Box(kNavy, {0.9f, 0.3f, 0.9f}, kZero).Ball(kShipBrass, {0.62f, 0.56f, 0.9f}, {0, 0.3f, -0.04f});
    swan.Cone(kShipBrass, 0.13f, 0.09f, 0.7f, {0, 0.62f, 0.26f}, {12, 0, 0});
    swan.Ball(kShipBrass, {0.24f, 0.24f, 0.34f}, {0, 1.24f, 0.44f});
    swan.Cone(kLifeRed, 0.07f, 0.01f, 0.2f, {0, 1.36f, 0.58f}, {90, 0, 0});
    for (const float side : {-1.0f, 1.0f})
        swan.Box(kHull, {0.08f, 0.5f, 0.62f}, {side * 0.3f, 0.44f, -0.1f}, {-18, 0, -side * 22});
    return swan;
}

PropModel SeaChart() {  // hangs on a wall behind it
    PropModel chart;
    chart.Box(kDarkTeak, {1.7f, 0.95f, 0.06f}, {0, 0.55f, 0})
        .Box(kSea, {1.54f, 0.8f, 0.02f}, {0, 0.62f, 0.03f});
    for (const Vec2 land : {Vec2{-0.5f, 0.72f}, {0.1f, 1.1f}, {0.5f, 0.8f}})
        chart.Box(kRope, {0.34f, 0.2f, 0.02f}, {land.x, land.y, 0.045f}, {0, 0, land.x * 40});
    return chart.Box(kLifeRed, {0.1f, 0.1f, 0.02f}, {-0.12f, 0.86f, 0.05f}, {0, 0, 45});
}
}  // namespace

const FurnitureTable& ShipFurniture() {
    static const FurnitureTable all = {
        {"desk", Looks({ChartTable()})},
        {"chair", Looks({DeckChair(kLifeRed), DeckChair(kNavy)})},
        {"shelf", Looks({LifeVests(0), LifeVests(1)})},
        {"plant", Looks({Palm()})},
        {"lamp", Looks({ShipLantern()})},
        {"cooler", Looks({Bollard()}, kOfSteel)},
        {"machine", Looks({Ventilator()})},
        {"copier", Looks({Winch()})},
        {"pallet", Looks({Cargo(0), Cargo(1)})},
        {"barrel", Looks({RumBarrel()}, kOfWood)},
        {"fence", Looks({Railing()})},
        {"heap", Looks({RopeCoil()})},
        {"statue", Looks({Anchor()})},
        {"sculpture", Looks({Figurehead()}, kOfSteel)},
        {"board", Looks({SeaChart()})},
    };
    return all;
}

}  // namespace game
