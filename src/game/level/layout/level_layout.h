#pragma once
#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <vector>

#include "game/base/game.h"

namespace game {

// What stands on one square of the floor plan.
enum class Tile : char { Void, Floor, Carpet, Pit, Wall, LowWall, Glass };

constexpr bool IsWalkable(Tile tile) { return tile == Tile::Floor || tile == Tile::Carpet; }

// Settings of one placed thing, as its line in the level file gives them. Reading one that has the wrong type
// raises an error that names the file, the thing and what was expected.
class ThingSettings {
public:
    ThingSettings();
    ThingSettings(std::string place, nlohmann::json values);

    // The file and the place in it, for errors.
    const std::string& Place() const { return place_; }
    float Number(const std::string& key, float otherwise) const;
    int Integer(const std::string& key, int otherwise) const;
    bool Flag(const std::string& key, bool otherwise) const;
    std::string Text(const std::string& key, const std::string& otherwise) const;
    // Points of the floor plan, in metres: a patrol's way, the two ends of a laser.
    std::vector<Vec3> Points(const std::string& key) const;
    void Set(const std::string& key, const std::string& text);
    [[noreturn]] void Complain(const std::string& key, const std::string& expected) const;
    // Settings that no getter asked for: most likely misspelt.
    std::vector<std::string> Unread() const;

private:
    template <typename T>
    T Read(const std::string& key, const T& otherwise, const char* expected) const;

    std::string place_;
    std::shared_ptr<const nlohmann::json> values_;  // an object
    mutable std::vector<std::string> read_;
};

// A thing placed in the level: its name in the ThingCatalogue, where it stands, and its settings.
struct PlacedThing {
    std::string thing;
    Pose pose;
    ThingSettings settings;
};

// A level as its file describes it: a floor plan of square metres and a list of placed things. The plan is
// read as seen from above with the top row farthest from the camera.
//
//     { "title": "A loop around the vault",
//       "legend": { "c": "crate", "s": { "thing": "shelf", "turn": 180, "shift": [0, 0.2] } },
//       "plan": [ "#######",
//                 "#..c.s#",
//                 "#.....#",
//                 "#######" ],
//       "things": [ { "thing": "enemy", "at": [4.5, 1.5], "turn": 90, "way": [[4.5, 1.5], [1.5, 1.5]] } ] }
//
// Fixed signs of the plan: '#' wall, '=' low wall, '%' glass, '.' floor, ',' carpet, '~' a pit, ' ' nothing.
// Every other sign stands for the thing that the legend names, with its settings where it has any; it stands
// on carpet when there is carpet on both sides of it, else on floor. Places are [x, z] in metres from the
// plan's lower left corner; a legend's "shift" is measured from the middle of the sign.
struct LevelLayout {
    std::string file;
    std::string title;
    int width = 0, depth = 0;  // metres
    std::vector<Tile> tiles;   // row by row, the nearest row first
    std::vector<PlacedThing> things;
    ThingSettings settings;  // everything else that the file says about the level

    Tile At(int x, int z) const {
        return x < 0 || z < 0 || x >= width || z >= depth ? Tile::Void
                                                          : tiles[static_cast<size_t>(z * width + x)];
    }
    bool Walkable(int x, int z) const { return IsWalkable(At(x, z)); }
    bool Has(std::string_view thing) const;  // whether such a thing is placed
    // Replaces guards and bosses by others; `relief` maps their kinds to the new ones. Of each kind in the
    // level the first is replaced, the third, and so on.
    void RelieveGuards(const std::map<std::string, std::string>& relief);

    // Reads content/levels/<name>.json.
    static LevelLayout Load(const std::string& name);
    static LevelLayout Parse(const std::string& text, const std::string& file);
};

}  // namespace game
