#pragma once
#include <initializer_list>
#include <vector>

#include "engine/math/math.h"

namespace engine {

// A colour for each value from 0 to 1, blended between keys.
class Gradient {
public:
    struct Key {
        float at = 0;  // 0 to 1
        Color color;
        bool operator==(const Key&) const = default;
    };
    Gradient() : Gradient(kWhite) {}
    Gradient(Color color) : keys_{{0, color}} {}
    Gradient(Color from, Color to) : keys_{{0, from}, {1, to}} {}
    Gradient(std::initializer_list<Key> keys) : Gradient(std::vector<Key>(keys)) {}
    explicit Gradient(std::vector<Key> keys);  // in any order; white without any

    Color Evaluate(float at) const;
    const std::vector<Key>& Keys() const { return keys_; }
    // The same gradient with all alphas multiplied by `factor`.
    Gradient Faded(float factor) const;
    bool operator==(const Gradient&) const = default;

private:
    std::vector<Key> keys_;
};

}  // namespace engine
