#include "support/level_check.h"

#include <set>

#include "engine/navigation/navigation.h"
#include "engine/navigation/navigation_obstacle.h"
#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/character/key_on_character.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/furniture_check.h"
#include "support/tubes.h"

namespace game {
namespace {
constexpr int kNarrowest = 10, kWidest = 16, kShortest = 20, kLongest = 45;  // metres
constexpr float kHeroSpeed = 7;                                              // metres a second
constexpr int kFreeBeforeEnds = 4;  // metres before a lift that nothing stands in
constexpr float kLongestWalk = 60;  // seconds
constexpr float kReach = 0.6f;      // metres from the walkable floor that still count as on it
constexpr float kLeap = 0.15f;      // metres; so short a leap onto the walkable floor is not noticed
constexpr float kShoulders = 0.6f;  // metres between a guard who stands and one who passes by

class LevelCheck {
public:
    explicit LevelCheck(const LevelLayout& layout) : layout_(layout) {}

    std::vector<std::string> Run() {
        CheckSize();
        CheckEnd("entrance", -1);
        if (const PlacedThing* course = Find("mech_course")) {
            OpenGate(*course);
        } else {
            CheckEnd("exit", 1);
        }
        CheckBorders();
        if (!faults_.empty() || !Build()) return faults_;
        CheckThings();
        CheckPosts();
        CheckNotes();
        CheckLifts();
        CheckCables();
        std::ranges::copy(FurnitureFaults(layout_, freeStrips_), std::back_inserter(faults_));
        CheckWalk();
        CheckDoors();
        return faults_;
    }

private:
    using Square = std::pair<int, int>;  // of the plan

    static Square SquareAt(Vec3 place) { return {static_cast<int>(place.x), static_cast<int>(place.z)}; }

    void Fault(const std::string& place, const std::string& expected) {
        faults_.push_back(place + ": expected " + expected);
    }
    void FaultAt(int x, int z, const std::string& expected) {
        Fault(layout_.file + ": plan, row " + std::to_string(layout_.depth - z) + ", sign " +
                  std::to_string(x + 1),
              expected);
    }

    const PlacedThing* Find(const std::string& thing) const {
        for (const PlacedThing& placed : layout_.things)
            if (placed.thing == thing) return &placed;
        return nullptr;
    }

    // The key lies somewhere, or a guard has it.
    const PlacedThing* FindKey() const {
        for (const PlacedThing& placed : layout_.things)
            if (placed.thing == "key" || placed.settings.Text("kind", "") == "enemy_keyholder")
                return &placed;
        return nullptr;
    }

    void CheckSize() {
        const auto number = [](int metres) { return std::to_string(metres); };
        if (layout_.title.empty()) Fault(layout_.file + ": title", "the name of the level");
        if (layout_.width < kNarrowest || layout_.width > kWidest)
            Fault(layout_.file + ": plan", number(kNarrowest) + " to " + number(kWidest) +
                                               " signs a row, not " + number(layout_.width));
        if (layout_.depth < kShortest || layout_.depth > kLongest)
            Fault(layout_.file + ": plan",
                  number(kShortest) + " to " + number(kLongest) + " rows, not " + number(layout_.depth));
    }

    // A cabin stands in a gap of two by two blanks between walls; `way` points from the floor into it.
    void CheckEnd(const std::string& name, int way) {
        const PlacedThing* end = nullptr;
        int count = 0;
        for (const PlacedThing& placed : layout_.things) {
            if (placed.thing != name) continue;
            end = &placed;
            ++count;
        }
        if (count != 1) {
            Fault(layout_.file + ": things", "one " + name + ", not " + std::to_string(count));
            return;
        }
        const Vec3 at = end->pose.position;
        const int x = static_cast<int>(at.x), z = static_cast<int>(at.z) - (way < 0 ? 1 : 0);
        if (static_cast<float>(x) != at.x || at.z != std::floor(at.z) || end->pose.rotation != kNoRotation)
            Fault(end->settings.Place(), "whole metres and no turn");
        const int threshold = way > 0 ? z - 1 : z + 2, back = way > 0 ? z + 2 : z - 1;
        for (int i = -2; i <= 1; ++i) {
            const bool side = i == -2 || i == 1;
            for (int j = 0; j < 2; ++j) {
                if (layout_.At(x + i, z + j) != (side ? Tile::Wall : Tile::Void))
                    FaultAt(x + i, z + j,
                            side ? "a wall beside the " + name : "a blank for the cabin of the " + name);
                if (!side) cabins_.insert({x + i, z + j});
            }
            if (layout_.At(x + i, back) != Tile::Wall && !side)
                FaultAt(x + i, back, "a wall behind the " + name);
            if (!layout_.Walkable(x + i, threshold) && !side)
                FaultAt(x + i, threshold, "floor before the " + name);
            if (!side) thresholds_.insert({x + i, threshold});
        }
        if ((layout_.At(x - 1, threshold) == Tile::Carpet) != (layout_.At(x, threshold) == Tile::Carpet))
            FaultAt(x, threshold, "a carpet that leads into the middle of the " + name);
        const float from = static_cast<float>(threshold + (way < 0 ? 0 : 1));
        const Vec3 left{at.x - 1, 0, from},
            right{at.x + 1, 2, from - static_cast<float>(way * kFreeBeforeEnds)};
        freeStrips_.push_back({glm::min(left, right), glm::max(left, right)});
    }

    // Where a mech breaks out there is a gate instead of an exit.
    void OpenGate(const PlacedThing& course) {
        const int x = static_cast<int>(course.pose.position.x), z = static_cast<int>(course.pose.position.z);
        for (int i = -2; i < 2; ++i) thresholds_.insert({x + i, z});
    }

    // Nobody may fall out of the level.
    void CheckBorders() {
        for (int z = 0; z < layout_.depth; ++z)
            for (int x = 0; x < layout_.width; ++x) {
                if (!IsWalkable(layout_.At(x, z)) && layout_.At(x, z) != Tile::Pit) continue;
                for (const auto& [dx, dz] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}})
                    if (layout_.At(x + dx, z + dz) == Tile::Void && !thresholds_.contains({x, z}))
                        FaultAt(x, z, "a wall between the floor and the outside");
            }
    }

    bool Build() {
        try {
            CheckLevel(layout_, ThingCatalogue::Shared());
            BuildLevel(World::Current().ActiveScene(), layout_, ThingCatalogue::Shared());
        } catch (const DataError& error) {
            faults_.push_back(error.what());
            return false;
        }
        const PlacedThing &entrance = *Find("entrance"), *mech = Find("mech"),
                          &exit = *(mech ? mech : Find("exit"));
        // The check walks through all doors, as each of them can be opened.
        for (NavigationObstacle* door : World::Current().FindAll<NavigationObstacle>())
            door->SetEnabled(false);
        start_ = entrance.pose.position + Vec3{0, 0, 1.7f};
        end_ = exit.pose.position - Vec3{0, 0, mech ? 3 : 0.7f};
        return true;
    }

    // Each hatch with its partner.
    std::vector<std::pair<const PlacedThing*, const PlacedThing*>> Hatches() const {
        std::vector<std::pair<const PlacedThing*, const PlacedThing*>> pairs;
        const auto color = [](const PlacedThing& hatch) { return hatch.settings.Text("colour", "red"); };
        for (const PlacedThing& entry : layout_.things)
            for (const PlacedThing& partner : layout_.things)
                if (&entry != &partner && entry.thing == "hatch" && partner.thing == "hatch" &&
                    color(entry) == color(partner))
                    pairs.emplace_back(&entry, &partner);
        return pairs;
    }
    std::optional<Journey> JourneyTo(Vec3 place) const {
        std::vector<Tube> tubes;
        for (const auto& [entry, partner] : Hatches())
            tubes.push_back(Tube::Between(entry->pose.position, partner->pose.position,
                                          partner->pose.rotation * kForward));
        return FindJourney(start_, place, tubes);
    }
    bool Reachable(Vec3 place) const { return JourneyTo(place) && OnFloor(place); }
    static bool OnFloor(Vec3 place) {
        const std::optional<Vec3> nearest = Navigation::Current().SamplePosition(place, kReach);
        return nearest && std::abs(nearest->y - place.y) < 0.3f;
    }

    void CheckThings() {
        for (const std::string& key : layout_.settings.Unread())
            Fault(layout_.file, "no setting '" + key + "'");
        static const std::set<std::string> kToReach = {"enemy", "boss", "key", "pickup", "hostage"};
        for (const PlacedThing& placed : layout_.things) {
            const std::string& place = placed.settings.Place();
            for (const std::string& key : placed.settings.Unread()) Fault(place, "no setting '" + key + "'");
            // The cabins of the lifts and the enemies of a mech stand outside, sirens on top of the walls.
            if (placed.thing == "entrance" || placed.thing == "exit" || placed.thing == "siren" ||
                placed.thing == "mech_enemy")
                continue;
            const Vec3 at = placed.pose.position;
            if (!layout_.Walkable(static_cast<int>(at.x), static_cast<int>(at.z)))
                Fault(place + ".at", "a place on floor");
            if (placed.thing == "hatch") CheckRollOut(placed);
            const std::vector<Vec3> way = placed.settings.Points("way");
            // A turret needs no room to walk, and makes its own place unwalkable.
            const bool isFixed = placed.settings.Text("kind", "") == "turret";
            const bool isFarTarget = placed.settings.Text("kind", "").ends_with("snipermode");
            if (placed.thing == "enemy" && !isFixed && !Navigation::Current().SamplePosition(at, kLeap))
                Fault(place + ".at", "a place with room to walk: he would leap there at the first noise");
            if (kToReach.contains(placed.thing) && !isFixed) {
                if (!isFarTarget && !Reachable(at))
                    Fault(place + ".at", "a place that can be reached from the entrance");
                CheckWay(placed, way);
            } else {
                for (const Vec3& point : way)
                    if (!layout_.Walkable(static_cast<int>(point.x), static_cast<int>(point.z)))
                        Fault(place + ".way", "points on floor");
                if (placed.thing == "laser") CheckLaser(place, way);
            }
        }
    }

    // Somebody whom the hatch throws out must land on free floor, not in a wall.
    void CheckRollOut(const PlacedThing& hatch) {
        constexpr float kRoom = 0.2f;  // metres
        const Vec3 landing = hatch.pose.position + hatch.pose.rotation * kForward * TrapDoor::kRollOut;
        if (!Navigation::Current().SamplePosition(landing, kRoom))
            Fault(hatch.settings.Place() + ".turn", "room to roll out");
    }

    // A laser must end at walls: a hero who can slip past its posts needn't switch it off.
    void CheckLaser(const std::string& place, const std::vector<Vec3>& way) {
        constexpr float kBeside = 0.3f;  // metres
        const Vec3 beside = Normalized(way[1] - way[0]) * kBeside;
        for (const Vec3& post : {way[0] - beside, way[1] + beside})
            if (layout_.Walkable(static_cast<int>(post.x), static_cast<int>(post.z)))
                Fault(place + ".way", "ends at walls");
    }

    // Patrols walk straight from point to point; only the golden runner, who runs away, finds his way round
    // things.
    void CheckWay(const PlacedThing& placed, std::vector<Vec3> way) {
        const std::string place = placed.settings.Place() + ".way";
        if (way.empty()) return;
        if (way.size() == 1) Fault(place, "at least two points, or none");
        if (glm::distance(way.front(), placed.pose.position) > 0.1f)
            Fault(place, "a way that begins where it stands");
        if (placed.settings.Flag("cycled", false)) way.push_back(way.front());
        const bool runsAway = placed.settings.Text("kind", "") == "enemy_goldenrunner";
        for (size_t i = 1; i < way.size(); ++i) {
            NavigationEdge edge;
            if (!OnFloor(way[i])) {
                Fault(place + "[" + std::to_string(i) + "]", "a point on floor");
            } else if (!runsAway && !Navigation::Current().IsStraightWay(way[i - 1], way[i], &edge) &&
                       glm::distance(edge.point, way[i]) > kReach) {
                Fault(place + "[" + std::to_string(i) + "]",
                      "a point to which one can walk straight; something stands at x " +
                          std::to_string(edge.point.x) + ", z " + std::to_string(edge.point.z));
            }
        }
    }

    // A guard who stands in another's way would be pushed along by him, or hold him up for ever.
    void CheckPosts() {
        const auto isGuard = [](const PlacedThing& placed) {
            return placed.thing == "enemy" && placed.settings.Text("kind", "") != "turret";
        };
        for (const PlacedThing& standing : layout_.things) {
            if (!isGuard(standing) || !standing.settings.Points("way").empty()) continue;
            const Vec3 post = standing.pose.position;
            for (const PlacedThing& walking : layout_.things) {
                if (!isGuard(walking) || &walking == &standing) continue;
                std::vector<Vec3> way = walking.settings.Points("way");
                if (way.empty()) way = {walking.pose.position};
                if (walking.settings.Flag("cycled", false)) way.push_back(way.front());
                float nearest = glm::distance(way.front(), post);
                for (size_t i = 1; i < way.size(); ++i) {
                    const Vec3 leg = way[i] - way[i - 1];
                    const float part = Clamp01(glm::dot(post - way[i - 1], leg) / glm::dot(leg, leg));
                    nearest = std::min(nearest, glm::distance(way[i - 1] + leg * part, post));
                }
                if (nearest < kShoulders)
                    Fault(standing.settings.Place() + ".at", "a place beside " + walking.settings.Place());
            }
        }
    }

    // Notes with codes hang on walls: on the floor, somebody who fell there could hide the code.
    void CheckNotes() {
        for (const PlacedThing& terminal : layout_.things) {
            if (terminal.thing != "terminal") continue;
            const std::vector<Vec3> notes = terminal.settings.Points("note");
            if (notes.empty() && terminal.settings.Text("puzzle", "keypad") == "keypad" &&
                terminal.settings.Text("code", "").empty())
                Fault(terminal.settings.Place() + ".note", "a place that tells the code of the keypad");
            for (const Vec3 note : notes) {
                const auto [x, z] = SquareAt(note);
                const int before = SquareAt(note - kForward * 0.1f).second;
                if (layout_.At(x, z) != Tile::Wall || !layout_.Walkable(x, before))
                    Fault(terminal.settings.Place() + ".note", "a place on the wall above a floor");
            }
        }
    }

    // The hero must be able to run straight out of a lift, or into one.
    void CheckLifts() {
        if (!layout_.settings.Text("mode", "").empty()) return;  // special modes have halls of their own
        for (const Bounds& strip : freeStrips_)
            for (int z = static_cast<int>(strip.min.z); z < static_cast<int>(strip.max.z); ++z)
                for (int x = static_cast<int>(strip.min.x); x < static_cast<int>(strip.max.x); ++x)
                    if (!layout_.Walkable(x, z)) FaultAt(x, z, "free floor before a lift");
    }

    // Outside of the level's floor and walls a cable would hang in the air.
    void CheckCables() {
        for (const MeshRenderer* part : World::Current().FindAll<MeshRenderer>()) {
            if (part->Object().Name() != "cable") continue;
            const Bounds cable = part->WorldBounds();
            for (int z = static_cast<int>(cable.min.z); z <= static_cast<int>(cable.max.z); ++z)
                for (int x = static_cast<int>(cable.min.x); x <= static_cast<int>(cable.max.x); ++x)
                    if (layout_.At(x, z) == Tile::Void && !cabins_.contains({x, z}))
                        return FaultAt(x, z, "floor or a wall below a cable");
        }
    }

    void CheckWalk() {
        const std::optional<Journey> way = JourneyTo(end_);
        if (!way) Fault(layout_.file + ": plan", "a way from the entrance to the exit");
        if (way && way->length / kHeroSpeed > kLongestWalk)
            Fault(layout_.file + ": plan", "a walk of a minute at most");
    }

    void CheckDoors() {
        constexpr float kGeneratorDoor = 1.5f;  // metres from the generator to the door before it
        std::set<Square> closed;
        const PlacedThing* locked = nullptr;
        for (const PlacedThing& placed : layout_.things) {
            if (placed.thing == "generator") CheckDoorway(placed, kGeneratorDoor);
            if (placed.thing != "door") continue;
            closed.merge(CheckDoorway(placed));
            if (placed.settings.Text("lock", "") == "key") locked = &placed;
        }
        CheckWaysRound(closed);
        if (!locked) return;
        const PlacedThing* key = FindKey();
        if (!key) {
            Fault(locked->settings.Place(), "a key in the level");
        } else if (!FloorBefore(closed).contains(SquareAt(key->pose.position))) {
            Fault(key->settings.Place(), "a key that is not behind its own door");
        }
    }

    // A hero who gets past a door through a broken window or by a leap doesn't need its key. He may also have
    // left behind what opens the exit.
    void CheckWaysRound(const std::set<Square>& closed) {
        const std::set<Square> reached = FloorBefore(closed, true);
        for (const PlacedThing& door : layout_.things) {
            const Vec3 at = door.pose.position, ahead = door.pose.rotation * kForward;
            if (door.thing == "door" && reached.contains(SquareAt(at - ahead)) &&
                reached.contains(SquareAt(at + ahead)))
                Fault(door.settings.Place(), "no way past it through a window or by a leap");
        }
    }

    // A door closes the way between two walls, perhaps some metres before the thing that the level file
    // names. Returns the squares on which the door stands.
    std::set<Square> CheckDoorway(const PlacedThing& door, float before = 0) {
        const Vec3 along = door.pose.rotation * kRight,
                   middle = door.pose.position + door.pose.rotation * kForward * before;
        const float half = door.settings.Number("width", 2) / 2;
        const auto squareAt = [&](float side) { return SquareAt(middle + along * side); };
        std::set<Square> closed;
        for (float side = -half + 0.5f; side < half; ++side) {
            const auto [x, z] = *closed.insert(squareAt(side)).first;
            if (!layout_.Walkable(x, z)) Fault(door.settings.Place(), "a doorway as wide as the door");
        }
        for (const float side : {-half - 0.5f, half + 0.5f}) {
            const auto [x, z] = squareAt(side);
            if (layout_.At(x, z) != Tile::Wall)
                Fault(door.settings.Place(), "walls at both ends of the door");
        }
        return closed;
    }

    // The squares that can be reached from the entrance while `closed` is shut. Leaps go over all but walls.
    std::set<Square> FloorBefore(const std::set<Square>& closed, bool leaps = false) const {
        std::vector<Square> open = {SquareAt(start_)};
        std::set<Square> seen = {open.front()};
        const auto hatches = Hatches();
        const auto isFree = [&](Square square) {
            const Tile tile = layout_.At(square.first, square.second);
            return !closed.contains(square) &&
                   (leaps ? tile != Tile::Wall && tile != Tile::Void : IsWalkable(tile));
        };
        const auto reach = [&](Square square) {
            if (seen.insert(square).second) open.push_back(square);
        };
        while (!open.empty()) {
            const auto [x, z] = open.back();
            open.pop_back();
            for (const auto& [entry, partner] : hatches)
                if (SquareAt(entry->pose.position) == Square(x, z)) reach(SquareAt(partner->pose.position));
            for (const Square next : {Square(x + 1, z), {x - 1, z}, {x, z + 1}, {x, z - 1}})
                if (isFree(next)) reach(next);
        }
        return seen;
    }

    const LevelLayout& layout_;
    std::vector<std::string> faults_;
    std::set<Square> thresholds_, cabins_;
    std::vector<Bounds> freeStrips_;  // before the lifts
    Vec3 start_{0}, end_{0};          // before the two cabins
};
}  // namespace

std::vector<std::string> FaultsOf(const LevelLayout& layout) { return LevelCheck(layout).Run(); }

}  // namespace game
