#include <gmock/gmock.h>

#include <set>

#include "engine/data/files.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/level_check.h"
#include "templates/boot/things.h"

// What levels of the ice base's two modes have to keep to besides the rules of all levels.
namespace game {
namespace {
using Faults = std::vector<std::string>;

std::vector<const PlacedThing*> All(const LevelLayout& layout, std::string_view thing) {
    std::vector<const PlacedThing*> found;
    for (const PlacedThing& placed : layout.things)
        if (placed.thing == thing) found.push_back(&placed);
    return found;
}

void ExpectOne(const LevelLayout& layout, const char* thing, Faults& faults) {
    if (All(layout, thing).size() != 1) faults.push_back(layout.file + ": expected one " + thing);
}

// --- the mech

Faults FaultsOfMechLevel(const LevelLayout& layout) {
    constexpr float kGate = 1.2f, kReach = 5 + 2;  // metres to each side
    Faults faults;
    for (const char* thing : {"mech", "mech_course"}) ExpectOne(layout, thing, faults);
    if (!faults.empty()) return faults;
    const PlacedThing& course = *All(layout, "mech_course").front();
    const Vec3 gate = course.pose.position, mech = All(layout, "mech").front()->pose.position;
    const float length = course.settings.Number("length", 150);
    if (std::abs(mech.x - gate.x) > kGate || mech.z > gate.z - 4)
        faults.push_back(course.settings.Place() + ": expected a gate in front of the mech");
    for (const PlacedThing* enemy : All(layout, "mech_enemy")) {
        const Vec3 way = enemy->pose.position - gate;
        if (way.z < 15 || way.z > length - 10 || std::abs(way.x) > kReach)
            faults.push_back(enemy->settings.Place() + ": expected a place on the course");
    }
    return faults;
}

// --- the frozen base

using Square = std::pair<int, int>;
Square SquareAt(Vec3 place) {
    return {static_cast<int>(std::floor(place.x)), static_cast<int>(std::floor(place.z))};
}

std::set<Square> DoorwayOf(const PlacedThing& box) {
    std::set<Square> squares;
    const std::vector<Vec3> ends = box.settings.Points("doorway");
    for (float part = 0.05f; ends.size() == 2 && part < 1; part += 0.05f)
        squares.insert(SquareAt(Lerp(ends[0], ends[1], part)));
    return squares;
}

// Where the hero can be without going through this doorway.
std::set<Square> Outside(const LevelLayout& layout, const std::set<Square>& doorway) {
    const Vec3 start = All(layout, "entrance").front()->pose.position + kForward * 1.5f;
    std::vector<Square> open{SquareAt(start)};
    std::set<Square> seen{open.front()};
    while (!open.empty()) {
        const auto [x, z] = open.back();
        open.pop_back();
        for (const Square& next : {Square{x + 1, z}, {x - 1, z}, {x, z + 1}, {x, z - 1}})
            if (layout.Walkable(next.first, next.second) && !doorway.contains(next) &&
                seen.insert(next).second)
                open.push_back(next);
    }
    return seen;
}

// The box locks the hero in with it: he must not set it off from outside, nor in the doorway.
void CheckRoom(const LevelLayout& layout, const PlacedThing& box, Faults& faults) {
    const std::set<Square> doorway = DoorwayOf(box);
    std::set<Square> outside = Outside(layout, doorway);
    if (outside.contains(SquareAt(box.pose.position)))
        faults.push_back(box.settings.Place() + ".doorway: expected the only way into its room");
    outside.insert(doorway.begin(), doorway.end());
    const float range = box.settings.Number("range", 5);
    for (const auto& [x, z] : outside) {
        const Vec3 here = box.pose.position;
        const Vec3 nearest{std::clamp(here.x, static_cast<float>(x), static_cast<float>(x) + 1), 0,
                           std::clamp(here.z, static_cast<float>(z), static_cast<float>(z) + 1)};
        if (glm::distance(nearest, here) >= range) continue;
        faults.push_back(box.settings.Place() + ".range: expected less than the way out of its room");
        return;
    }
}

Faults FaultsOfFrozenLevel(const LevelLayout& layout) {
    Faults faults;
    ExpectOne(layout, "boss_door", faults);
    if (!faults.empty()) return faults;
    const PlacedThing& door = *All(layout, "boss_door").front();
    const std::vector<const PlacedThing*> boxes = All(layout, "ice_box"), storms = All(layout, "storm");
    if (std::ssize(boxes) < door.settings.Integer("locks", 2))
        faults.push_back(door.settings.Place() + ".locks: expected a box of ice for each");
    for (const PlacedThing* box : boxes) CheckRoom(layout, *box, faults);
    for (const PlacedThing* a : storms)
        for (const PlacedThing* b : storms) {
            const Vec3 away = glm::abs(a->pose.position - b->pose.position);
            const auto half = [&](const char* side) {
                return (a->settings.Number(side, 4) + b->settings.Number(side, 4)) / 2;
            };
            if (a < b && away.x < half("width") && away.z < half("depth"))
                faults.push_back(a->settings.Place() + ": expected no other storm in it");
        }
    return faults;
}

Faults AllFaultsOf(const LevelLayout& layout) {
    World world;
    Faults faults = FaultsOf(layout);
    const std::string mode = layout.settings.Text("mode", "");
    const Faults ofMode = mode == "MechHijack" ? FaultsOfMechLevel(layout)
                          : mode == "Frozen"   ? FaultsOfFrozenLevel(layout)
                                               : Faults();
    faults.insert(faults.end(), ofMode.begin(), ofMode.end());
    return faults;
}

class IceBaseLevels : public testing::Test {
protected:
    IceBaseLevels() { AddAllThings(ThingCatalogue::Shared()); }
};

TEST_F(IceBaseLevels, KeepTheirRules) {
    std::map<std::string, int> levels;
    for (const auto& file : std::filesystem::directory_iterator(ContentFile("levels/ice_base"))) {
        const LevelLayout layout = LevelLayout::Load("ice_base/" + file.path().stem().string());
        ++levels[layout.settings.Text("mode", "")];
        EXPECT_THAT(AllFaultsOf(layout), testing::IsEmpty());
    }
    EXPECT_GE(levels["MechHijack"], 2);
    EXPECT_GE(levels["Frozen"], 2);
}

TEST_F(IceBaseLevels, AreToldWhatIsWrong) {
    const struct {
        const char* level;
        const char* part;
        const char* instead;
        const char* fault;
    } cases[] = {
        {"mech_1", R"("thing": "mech", "at": [7, 12])", R"("thing": "mech", "at": [10, 12])",
         "in front of the mech"},
        {"mech_1", R"("thing": "mech", "at")", R"("thing": "heap", "at")", "expected one mech"},
        {"mech_1", R"("length": 160)", R"("length": 60)", "expected a place on the course"},
        {"frozen_1", R"("locks": 2)", R"("locks": 4)", "expected a box of ice for each"},
        {"frozen_1", R"("range": 4)", R"("range": 8)", "expected less than the way out of its room"},
        {"frozen_1", "[4.5, 8], [4.5, 10]", "[4.5, 8], [4.5, 9]", "expected the only way into its room"},
    };
    for (const auto& [level, part, instead, fault] : cases) {
        std::string text = ReadContent("levels/ice_base/" + std::string(level) + ".json");
        const size_t at = text.find(part);
        ASSERT_NE(at, std::string::npos) << part;
        text.replace(at, std::string_view(part).size(), instead);
        const LevelLayout layout = LevelLayout::Parse(text, "a.json");
        const Faults faults =
            layout.Has("mech_course") ? FaultsOfMechLevel(layout) : FaultsOfFrozenLevel(layout);
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(fault)));
    }
}

}  // namespace
}  // namespace game
