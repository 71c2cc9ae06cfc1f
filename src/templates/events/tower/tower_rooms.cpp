#include <map>

#include "engine/animation/skeleton.h"
#include "engine/render/body_renderer.h"
#include "engine/render/material.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/look/figure.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/people.h"
#include "templates/core/models.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/zombies/zombies.h"
#include "templates/events/tower/tower_parts.h"
#include "templates/level_content/props/furniture.h"
#include "templates/level_content/props/prop_model.h"

namespace game::tower {
namespace {

constexpr float kScale = 1.75f;  // scale of people and furniture, so that they can be recognised from afar
constexpr float kMiddle = (kRoomLeft + kRoomRight) / 2, kWidth = kRoomRight - kRoomLeft;

constexpr Color kGold = Color::Hex(0xffc93a), kRed = Color::Hex(0xf2506a), kDark = Color::Hex(0x2b2f4a);
constexpr Color kLamp = Color::Hex(0xffe9a8), kGreen = Color::Hex(0x7dff9a), kIron = Color::Hex(0x8d95b5);

// Furniture and people of one floor. Places are relative to the middle of the room's front edge, and are
// multiplied by kScale too.
class Room {
public:
    Room(SceneObject& parent, bool isWon) : parent_(parent), isWon_(isWon) { mesh_.submeshes.resize(2); }

    Room& Put(const FurnitureTable& table, const std::string& name, Vec3 at, float turn = 180,
              size_t look = 0) {
        const std::vector<std::shared_ptr<Mesh>> looks = LooksOf(name, table).meshes;
        mesh_.Add(*looks.at(look % looks.size()), Place(at), {0, turn, 0}, Vec3(kScale));
        return *this;
    }
    Room& Office(const std::string& name, Vec3 at, float turn = 180, size_t look = 0) {
        return Put(OfficeFurniture(), name, at, turn, look);
    }
    Room& Put(const PropModel& model, Vec3 at, float turn = 180) {
        mesh_.Add(*model.Share(), Place(at), {0, turn, 0}, Vec3(kScale));
        return *this;
    }

    // People are missing when the floor is won.
    Room& Person(const std::shared_ptr<const FigureLook>& look, std::shared_ptr<const AnimatorGraph> graph,
                 Vec3 at, float turn, const arms::HeldThing* held = nullptr, float scale = 1) {
        if (isWon_) return *this;
        SceneObject& person = parent_.AddChild(look->name);
        person.SetLocalPosition(Place(at));
        person.SetLocalRotation(Yaw(turn));
        person.SetLocalScale(kScale * scale);
        const Figure figure = BuildFigure(person, *look, std::move(graph));
        figure.body.receivesShadows = figure.body.castsShadows = false;
        figure.body.SetSharedMaterial(Clothes(*look->material));
        if (held) {
            SceneObject& hand = figure.skeleton[Socket::WeaponRight];
            MeshRenderer& thing = AddModel(hand.AddChild("held"), held->mesh, RoomPaint());
            thing.receivesShadows = thing.castsShadows = false;
        }
        return *this;
    }
    Room& Guard(const EnemyKind& kind, Vec3 at, float turn, GuardWeapon weapon = GuardWeapon::Pistol,
                const arms::HeldThing* held = &arms::Pistol(), float scale = 1) {
        return Person(LookOf(kind), GuardGraph(weapon), at, turn, held, scale);
    }
    Room& Zombie(const EnemyKind& kind, Vec3 at, float turn, float scale = 1) {
        return Person(LookOf(kind), ZombieGraph(), at, turn, nullptr, scale);
    }
    Room& Hostage(bool female, Vec3 at, float turn) {
        return Person(HostageLook(female), HostageGraph(), at, turn);
    }

    void Finish(Color wall, Color floor) {
        AddShell(wall, floor);
        AddPainted(parent_, "room", mesh_);
    }

private:
    static Vec3 Place(Vec3 at) { return Vec3{kMiddle, 0, 0} + at * kScale; }

    static std::shared_ptr<Material> Clothes(const Material& worn) {
        static std::map<const Material*, std::shared_ptr<Material>> clothes;
        std::shared_ptr<Material>& made = clothes[&worn];
        if (!made) {
            made = std::make_shared<Material>(worn);
            made->SetShader(RoomPaint()->GetShader());
        }
        return made;
    }

    // The room's back wall, floor, ceiling and lamp. The wall is brightest under the lamp.
    void AddShell(Color wall, Color floor) {
        constexpr int kColumns = 8, kRows = 4;
        Mesh back;
        back.submeshes.resize(2);
        const auto corner = [&](int column, int row) {
            const float x = static_cast<float>(column) / kColumns, y = static_cast<float>(row) / kRows;
            const float light =
                std::exp(-4.5f * ((x - 0.5f) * (x - 0.5f) + 0.6f * (y - 0.85f) * (y - 0.85f)));
            back.colors.push_back(Lerp(Lerp(wall, kDark, 0.45f), Lerp(wall, kLamp, 0.55f), light));
            return Vec3{kRoomLeft + kWidth * x, kRoomHeight * y, kRoomDepth - 0.05f};
        };
        for (int column = 0; column < kColumns; ++column)
            for (int row = 0; row < kRows; ++row) {
                const Vec3 a = corner(column, row), b = corner(column, row + 1);
                const Vec3 c = corner(column + 1, row + 1), d = corner(column + 1, row);
                back.AddQuad(a, b, c, d, 1);
            }
        mesh_.Add(back);
        PropModel shell;
        shell.Box(floor, {kWidth, 0.06f, kRoomDepth}, {kMiddle, 0, kRoomDepth / 2});
        shell.Box(Lerp(floor, kWhite, 0.25f), {kWidth * 0.6f, 0.07f, kRoomDepth * 0.5f},
                  {kMiddle, 0, kRoomDepth * 0.45f});
        shell.Box(Lerp(wall, kDark, 0.35f), {kWidth, 0.25f, 0.08f}, {kMiddle, 0, kRoomDepth - 0.1f});
        // Slightly lower than the building's board and behind its neon light; faces in the same plane would
        // flicker.
        shell.Box(Lerp(wall, kDark, 0.6f), {kWidth, 0.1f, kRoomDepth},
                  {kMiddle, kRoomHeight - 0.01f, kRoomDepth / 2 + 0.02f});
        shell.Tube(kDark, 0.03f, 0.5f, {kMiddle, kRoomHeight - 0.5f, 1.6f});
        shell.Shining().Cone(kLamp, 0.5f, 0.16f, 0.3f, {kMiddle, kRoomHeight - 0.8f, 1.6f});
        mesh_.Add(*shell.Share());
    }

    SceneObject& parent_;
    bool isWon_;
    Mesh mesh_;
};

// --- furniture of these rooms only

PropModel Gems(Color color) {
    PropModel heap;
    for (int i = 0; i < 9; ++i) {
        const auto turn = static_cast<float>(i) * 40;
        const Vec3 at = Yaw(turn) * Vec3{0, 0, i % 3 ? 0.38f : 0.15f};
        heap.Cone(i % 2 ? color : Lerp(color, kWhite, 0.35f), 0.13f, 0.2f, 0.12f,
                  at + kUp * (i % 3 ? 0.0f : 0.22f));
        heap.Cone(i % 2 ? color : Lerp(color, kWhite, 0.35f), 0.2f, 0, 0.18f,
                  at + kUp * (i % 3 ? 0.12f : 0.34f));
    }
    return heap;
}

PropModel Cage() {
    PropModel cage;
    cage.Box(kGold, {1.1f, 0.05f, 0.9f}, kZero).Box(kDark, {1.1f, 0.06f, 0.9f}, {0, 1.6f, 0});
    for (int bar = 0; bar < 6; ++bar)
        for (const float z : {-0.42f, 0.42f})
            cage.Tube(kIron, 0.025f, 1.58f, {-0.5f + 0.2f * static_cast<float>(bar), 0.03f, z});
    return cage;
}

PropModel Safe() {
    PropModel safe;
    safe.Box(kIron, {1.1f, 1.2f, 0.8f}, kZero).Box(kDark, {0.9f, 1, 0.06f}, {0, 0.1f, 0.4f});
    return safe.Tube(kGold, 0.2f, 0.08f, {0, 0.52f, 0.44f}, {90, 0, 0})
        .Box(kGold, {0.4f, 0.05f, 0.05f}, {0, 0.58f, 0.5f});
}

PropModel LaserBeams() {
    PropModel beams;
    for (const float x : {-0.9f, 0.9f}) beams.Box(kDark, {0.1f, 1.5f, 0.1f}, {x, 0, 0});
    beams.Shining();
    for (const float y : {0.3f, 0.75f, 1.2f}) beams.Box(kRed, {1.8f, 0.03f, 0.03f}, {0, y, 0});
    return beams;
}

PropModel Counter() {
    PropModel counter;
    counter.Box(Color::Hex(0xd39a5f), {2.2f, 0.8f, 0.5f}, kZero)
        .Box(kWhite, {2.3f, 0.07f, 0.6f}, {0, 0.8f, 0});
    counter.Box(kRed, {2.5f, 0.12f, 0.9f}, {0, 1.85f, 0}, {-12, 0, 0});
    for (const float x : {-0.9f, -0.3f, 0.3f, 0.9f})
        counter.Box(kWhite, {0.3f, 0.13f, 0.92f}, {x, 1.845f, 0}, {-12, 0, 0});
    for (const float x : {-1.15f, 1.15f}) counter.Tube(kIron, 0.03f, 1.9f, {x, 0, 0});
    for (int i = 0; i < 4; ++i)
        counter.Tube(i % 2 ? kVolt : kGold, 0.08f, 0.2f, {-0.75f + 0.5f * static_cast<float>(i), 0.87f, 0});
    return counter;
}

PropModel Coil() {
    PropModel coil;
    coil.Cone(kDark, 0.3f, 0.2f, 0.3f, kZero).Tube(Color::Hex(0xe08a3c), 0.13f, 0.9f, {0, 0.3f, 0});
    for (int ring = 0; ring < 5; ++ring)
        coil.Tube(kGold, 0.18f, 0.05f, {0, 0.4f + 0.16f * static_cast<float>(ring), 0});
    return coil.Shining().Ball(kVolt, Vec3(0.42f), {0, 1.2f, 0});
}

PropModel Target() {
    PropModel target;
    target.Tube(kDark, 0.04f, 1, kZero);
    target.Tube(kWhite, 0.42f, 0.05f, {0, 1.1f, 0}, {90, 0, 0})
        .Tube(kRed, 0.3f, 0.07f, {0, 1.1f, 0}, {90, 0, 0});
    return target.Tube(kWhite, 0.17f, 0.09f, {0, 1.1f, 0}, {90, 0, 0})
        .Tube(kRed, 0.07f, 0.11f, {0, 1.1f, 0}, {90, 0, 0});
}

PropModel Barrel() {
    PropModel barrel;
    barrel.Tube(Color::Hex(0x3f8f5a), 0.3f, 0.8f, kZero).Tube(kGold, 0.31f, 0.12f, {0, 0.34f, 0});
    return barrel.Shining().Tube(kGreen, 0.24f, 0.03f, {0, 0.8f, 0});
}

}  // namespace

void AddRoom(SceneObject& parent, GameModeType mode, bool isWon) {
    Room room(parent, isWon);
    switch (mode) {
        case GameModeType::Shop:
        case GameModeType::EventShop:
            room.Put(Counter(), {0, 0, 1.1f})
                .Office("shelf", {-1.7f, 0, 1.6f})
                .Office("shelf", {1.75f, 0, 1.6f}, 180, 1);
            room.Office("plant", {-2.0f, 0, 0.5f}).Hostage(true, {0.1f, 0, 1.5f}, 180);
            return room.Finish(Color::Hex(0x3fa796), Color::Hex(0xc98a5e));
        case GameModeType::GemRush:
            room.Put(Gems(kVolt), {-0.9f, 0, 1.0f})
                .Put(Gems(kNeon), {0.5f, 0, 1.3f})
                .Put(Gems(kGold), {1.6f, 0, 0.9f});
            room.Office("lockers", {-1.9f, 0, 1.7f}).Guard(kGemHoarder, {-0.2f, 0, 0.6f}, 200);
            return room.Finish(Color::Hex(0x7a4fd0), Color::Hex(0x5a4a9a));
        case GameModeType::Hostages:
            room.Put(Cage(), {-1.2f, 0, 1.1f}).Put(Cage(), {0.1f, 0, 1.2f}).Office("barrel", {2.0f, 0, 1.5f});
            room.Hostage(true, {-1.2f, 0, 1.1f}, 170).Hostage(false, {0.1f, 0, 1.2f}, 190);
            room.Guard(kJohnny, {1.4f, 0, 0.7f}, 230);
            return room.Finish(Color::Hex(0xd08a3f), Color::Hex(0x8a6a55));
        case GameModeType::Stealth:
            room.Put(Safe(), {1.4f, 0, 1.5f})
                .Put(LaserBeams(), {1.4f, 0, 0.7f})
                .Office("sculpture", {-1.9f, 0, 1.4f});
            room.Guard(kVisor, {-0.6f, 0, 0.9f}, 150);
            return room.Finish(Color::Hex(0x3f6fc0), Color::Hex(0x7a3f5a));
        case GameModeType::Sniper:
            room.Put(Target(), {-1.6f, 0, 1.4f}).Put(Target(), {1.6f, 0, 1.5f}).Office("sofa", {0, 0, 1.5f});
            room.Guard(kSniperModeGuard, {0.6f, 0, 0.7f}, 200, GuardWeapon::Rifle, &arms::SniperRifle());
            return room.Finish(Color::Hex(0xc04f6a), Color::Hex(0x6a4a6a));
        case GameModeType::Boss:
        case GameModeType::MiniBoss:
            room.Office("desk", {-1.3f, 0, 1.4f})
                .Office("statue", {1.8f, 0, 1.5f})
                .Office("plant", {-2.1f, 0, 0.6f});
            room.Guard(kBossMini, {0.3f, 0, 0.9f}, 180, GuardWeapon::Rifle, &arms::DrumGun(), 1.25f);
            return room.Finish(Color::Hex(0xb03f4f), Color::Hex(0x6a3f3f));
        case GameModeType::ZombieInfection:
            room.Office("machine", {-1.9f, 0, 1.6f}).Put(Barrel(), {1.9f, 0, 1.4f});
            room.Hostage(false, {-0.9f, 0, 0.9f}, 150)
                .Zombie(kZombieInfected, {0.2f, 0, 1.0f}, 250)
                .Zombie(kZombie, {1.2f, 0, 0.8f}, 210);
            return room.Finish(Color::Hex(0x4fa05f), Color::Hex(0x9ab0a0));
        case GameModeType::ZombieSurvival:
            room.Put(Barrel(), {-2.0f, 0, 1.5f})
                .Put(Barrel(), {-1.4f, 0, 1.7f})
                .Office("pallet", {1.9f, 0, 1.5f});
            room.Zombie(kZombie, {-1.0f, 0, 0.8f}, 160)
                .Zombie(kZombieBrute, {0.3f, 0, 1.2f}, 180, 1.15f)
                .Zombie(kZombie, {1.3f, 0, 0.7f}, 205);
            return room.Finish(Color::Hex(0x3f7f4f), Color::Hex(0x4a5a4a));
        case GameModeType::EventBoss:
            room.Put(Coil(), {-1.9f, 0, 1.3f})
                .Put(Coil(), {1.9f, 0, 1.3f})
                .Office("servers", {-0.9f, 0, 1.7f})
                .Office("servers", {0.9f, 0, 1.7f}, 180, 1);
            room.Guard(kBossTesla, {0, 0, 0.9f}, 180, GuardWeapon::Rifle, &arms::Minigun(), 1.3f);
            return room.Finish(Color::Hex(0x6a4fe0), Color::Hex(0x3a3a7a));
        default:
            room.Office("desk", {-1.3f, 0, 1.3f}, 0)
                .Office("chair", {-1.3f, 0, 0.9f}, 20)
                .Office("plant", {2.0f, 0, 1.4f});
            room.Office("cooler", {1.3f, 0, 1.7f})
                .Guard(kJohnny, {0.1f, 0, 0.8f}, 200)
                .Guard(kMeleeJohnny, {1.0f, 0, 1.1f}, 160, GuardWeapon::Blade, &arms::Blade());
            return room.Finish(Color::Hex(0x4f86c8), Color::Hex(0xb98b5a));
    }
}

}  // namespace game::tower
