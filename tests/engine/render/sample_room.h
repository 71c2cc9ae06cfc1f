#pragma once
#include "engine/scene/world.h"

// A small room as the game has them: floor, walls, crates, a hero in blue and guards in red.
struct SampleRoom {
    explicit SampleRoom(engine::World& world, int guards = 4);

    // A person of capsules and boxes, each on an object of its own.
    engine::SceneObject& AddPerson(engine::Vec3 place, float yaw, engine::Color color);

    engine::World& world;
    engine::SceneObject* camera = nullptr;
    engine::SceneObject* light = nullptr;
    engine::SceneObject* hero = nullptr;
    std::vector<engine::SceneObject*> guards;
};
