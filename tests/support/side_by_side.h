#pragma once
#include <functional>
#include <map>
#include <string>

namespace game {

// What many players bring home: sums by table and row.
using Tables = std::map<std::string, std::map<std::string, float>>;

// Plays with each of these seeds in a process of its own, a few at a time. The sum of what they bring home.
Tables PlayBesideEachOther(int first, int seeds, int atOnce, const std::function<Tables(uint64_t)>& play);

}  // namespace game
