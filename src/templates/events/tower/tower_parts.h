#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/scene_object.h"
#include "game/core/types/game_mode_type.h"
#include "game/events/tower/tower_builder.h"

namespace engine {
class AnimatorGraph;
class Material;
class Mesh;
class ParticleSystem;
}  // namespace engine

namespace game {
struct FigureLook;
}

// The parts of the tower event's hub. Its rooms are like dolls' houses, open towards the player, who looks
// along +Z. A floor's origin is the middle of its front edge, on the ground.
namespace game::tower {

class ElevatorController;
class UICellOverhead;

// --- measures of a floor, in metres
inline constexpr float kFloorHeight = 6.4f;
inline constexpr float kRoomLeft = -5.3f, kRoomRight = 3.0f, kRoomDepth = 3.6f;
inline constexpr float kRoomHeight = 4.3f;  // the floor's sign hangs above the room
inline constexpr float kCabinX = 4.25f;     // x of the shaft's middle
inline constexpr float kPodium = 7.6f;      // height of the podium below the first floor
inline constexpr float kSignHeight = 5.35f, kSignWidth = 7.9f;

inline constexpr Color kStone = Color::Hex(0x4a4f9a), kEdgeStone = Color::Hex(0x6f74cc);
inline constexpr Color kNeon = Color::Hex(0xff7ad9), kVolt = Color::Hex(0x8fe9ff);

// Both go dark with their floor: the first is lit by lamps, the second shines by itself.
const std::shared_ptr<Material>& RoomPaint();
const std::shared_ptr<Material>& LampPaint();
// Shows a mesh whose first part is lit and whose second shines.
SceneObject& AddPainted(SceneObject& parent, std::string name, const Mesh& mesh);

// Adds the room of a floor for this mode: its back wall, light, furniture and people, as they are before or
// after the player has won it.
void AddRoom(SceneObject& parent, GameModeType mode, bool isWon);
void AddCrown(SceneObject& parent);  // the decoration on the roof of the boss's floor

// A bank of clouds that faces the player, around its object's place.
struct Puffs {
    float width, height, size;  // metres; the size is that of one puff
    int count;
    int seed = 1;
};
SceneObject& AddPuffs(SceneObject& parent, const Puffs& puffs, Color light, Color shade);

UICellOverhead& AddFloorSign(SceneObject& floor);
const std::vector<Builder::GameModePrefabData>& FloorTemplates();
const Template& FogTemplate();

void AddPodium(SceneObject& tower);
ElevatorController& AddCabin(SceneObject& tower);
ParticleSystem& AddFireworks(SceneObject& hub);
void AddScenery(Scene& scene);

}  // namespace game::tower
