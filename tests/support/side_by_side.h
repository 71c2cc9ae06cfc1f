#pragma once
#include <functional>
#include <map>
#include <string>

namespace game {

// What many simulated players report: sums by table and row.
using Tables = std::map<std::string, std::map<std::string, float>>;

// Calls `play` with each of these seeds in a process of its own, `atOnce` at a time, and adds up the tables.
Tables PlayBesideEachOther(int first, int seeds, int atOnce, const std::function<Tables(uint64_t)>& play);

}  // namespace game
