#include "engine/core/ref.h"

#include <vector>

#include "engine/core/log.h"

namespace engine {
namespace {
// One entry for each object that is, or was, referred to. A slot is used again under the next generation.
struct Slots {
    std::vector<uint32_t> generations{0};
    std::vector<uint32_t> free;
};
Slots& GetSlots() {
    static Slots* slots = new Slots;  // outlives every static object that still holds references
    return *slots;
}
}  // namespace

namespace detail {
bool RefSlots::Alive(uint32_t slot, uint32_t generation) {
    return GetSlots().generations[slot] == generation;
}
uint32_t RefSlots::Generation(uint32_t slot) { return GetSlots().generations[slot]; }
void ThrowNone(const std::type_info& type) {
    throw Error("there is no " + TypeName(type) + " here any more");
}
}  // namespace detail

uint32_t Tracked::Slot() {
    if (slot_ == 0) {
        Slots& slots = GetSlots();
        if (slots.free.empty()) {
            slot_ = static_cast<uint32_t>(slots.generations.size());
            slots.generations.push_back(1);
        } else {
            slot_ = slots.free.back();
            slots.free.pop_back();
        }
    }
    return slot_;
}

void Tracked::Expire() {
    expired_ = true;
    if (slot_ == 0) return;
    Slots& slots = GetSlots();
    ++slots.generations[slot_];
    slots.free.push_back(slot_);
    slot_ = 0;
}

Tracked::~Tracked() { Expire(); }

}  // namespace engine
