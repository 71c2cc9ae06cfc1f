#include "engine/animation/curve.h"

#include <nlohmann/json.hpp>

#include "engine/core/error.h"

namespace engine {

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) {
    std::stable_sort(keys_.begin(), keys_.end(),
                     [](const CurveKey& a, const CurveKey& b) { return a.time < b.time; });
}

Curve Curve::Linear(float fromTime, float fromValue, float toTime, float toValue) {
    const float slope = fromTime == toTime ? 0 : (toValue - fromValue) / (toTime - fromTime);
    return Curve({{fromTime, fromValue, slope, slope}, {toTime, toValue, slope, slope}});
}

Curve Curve::EaseInOut(float fromTime, float fromValue, float toTime, float toValue) {
    return Curve({{fromTime, fromValue}, {toTime, toValue}});
}

Curve Curve::Smooth(std::vector<CurveKey> points) {
    Curve curve(std::move(points));
    std::vector<CurveKey>& keys = curve.keys_;
    const auto slope = [&](size_t i) {  // from key i to the next
        const float time = keys[i + 1].time - keys[i].time;
        return time > 0 ? (keys[i + 1].value - keys[i].value) / time : 0;
    };
    for (size_t i = 0; i < keys.size(); ++i) {
        float tangent = 0;  // flat at the ends and wherever the line turns back
        if (i > 0 && i + 1 < keys.size()) {
            const float before = slope(i - 1), after = slope(i);
            if (before * after > 0) tangent = 2 * before * after / (before + after);
        }
        keys[i].inTangent = keys[i].outTangent = tangent;
    }
    return curve;
}

float Curve::Evaluate(float time) const {
    if (keys_.empty()) return 0;
    if (!(time > keys_.front().time)) return keys_.front().value;
    if (time >= keys_.back().time) return keys_.back().value;
    const auto next = std::upper_bound(keys_.begin(), keys_.end(), time,
                                       [](float t, const CurveKey& key) { return t < key.time; });
    const CurveKey& to = *next;
    const CurveKey& from = *(next - 1);
    if (!std::isfinite(from.outTangent) || !std::isfinite(to.inTangent)) return from.value;
    const float length = to.time - from.time;
    const float t = (time - from.time) / length;
    const float t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.outTangent +
           (3 * t2 - 2 * t3) * to.value + (t3 - t2) * length * to.inTangent;
}

void from_json(const nlohmann::json& json, Curve& curve) {
    std::vector<CurveKey> keys;
    bool smooth = true;
    if (!json.is_array()) throw Error("a curve is a list of [time, value] keys");
    for (const nlohmann::json& key : json) {
        if (!key.is_array() || (key.size() != 2 && key.size() != 4))
            throw Error("a key of a curve is [time, value] or [time, value, inTangent, outTangent]");
        keys.push_back({key[0].get<float>(), key[1].get<float>()});
        if (key.size() == 4) {
            smooth = false;
            keys.back().inTangent = key[2].get<float>();
            keys.back().outTangent = key[3].get<float>();
        }
    }
    curve = smooth ? Curve::Smooth(std::move(keys)) : Curve(std::move(keys));
}

}  // namespace engine
