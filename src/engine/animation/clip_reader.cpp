#include "engine/animation/clip_reader.h"

#include <nlohmann/json.hpp>

#include "engine/animation/clip.h"
#include "engine/animation/curve.h"
#include "engine/animation/standing.h"
#include "engine/core/error.h"
#include "engine/data/record.h"

namespace engine {
namespace {

using nlohmann::json;

constexpr float kFramesPerSecond = 60;

// The numbers that make up a pose: three angles for each bone, the hips' offset, the turn of the root.
constexpr int kMove = kBoneCount * 3;
constexpr int kRoot = kMove + 3;
constexpr int kNumbers = kRoot + 1;
using Numbers = std::array<float, kNumbers>;

constexpr int Index(Bone bone) { return static_cast<int>(bone); }
constexpr bool IsTrunk(int bone) { return bone < Index(Bone::LeftShoulder); }
constexpr bool IsLeft(int bone) {
    return !IsTrunk(bone) && (bone < Index(Bone::RightShoulder) ||
                              (bone >= Index(Bone::LeftUpLeg) && bone < Index(Bone::RightUpLeg)));
}
constexpr int OtherSide(int bone) {
    if (IsTrunk(bone)) return bone;
    const int bones = bone < Index(Bone::LeftUpLeg) ? 4 : 3;  // of an arm or a leg
    return IsLeft(bone) ? bone + bones : bone - bones;
}

// For an index into the mirrored pose's numbers: the index into the original's that the number comes from,
// and its sign, 1 or -1.
std::pair<int, float> Mirrored(int number) {
    if (number == kMove || number == kRoot) return {number, -1};
    if (number > kMove) return {number, 1};
    const int bone = number / 3, angle = number % 3;
    return {OtherSide(bone) * 3 + angle, IsTrunk(bone) && angle > 0 ? -1.0f : 1.0f};
}

Quat TurnOf(int bone, const float* angles) {
    const auto [first, second, third] = std::tuple(angles[0], angles[1], angles[2]);
    if (IsTrunk(bone)) return AngleAxis(third, kUp) * AngleAxis(first, kRight) * AngleAxis(-second, kForward);
    const bool bendsBack = bone == Index(Bone::LeftLeg) || bone == Index(Bone::RightLeg) ||
                           bone == Index(Bone::LeftFoot) || bone == Index(Bone::RightFoot);
    const float side = IsLeft(bone) ? -1 : 1;
    return AngleAxis(bendsBack ? first : -first, kRight) * AngleAxis(second * side, kForward) *
           AngleAxis(-third * side, kUp);
}

std::string LowerFirst(std::string_view name) {
    std::string word(name);
    word[0] = static_cast<char>(std::tolower(word[0]));
    return word;
}

// The bones that a word of a pose names: one, or a pair.
std::vector<int> BonesNamed(const std::string& word) {
    static const std::map<std::string, std::vector<int>> words = [] {
        std::map<std::string, std::vector<int>> all;
        for (int bone = 0; bone < kBoneCount; ++bone) {
            all[LowerFirst(kBoneNames[bone])] = {bone};
            if (!IsLeft(bone)) continue;
            const std::string single = LowerFirst(kBoneNames[bone].substr(4));
            all[single == "foot" ? "feet" : single + "s"] = {bone, OtherSide(bone)};
        }
        return all;
    }();
    const auto found = words.find(word);
    return found == words.end() ? std::vector<int>() : found->second;
}

}  // namespace

class ClipReader {
public:
    void Add(const std::string& file, const json& clips) {
        file_ = file;
        if (!clips.is_object()) Fail("the whole file", "an object with a name for each clip");
        for (const auto& [name, data] : clips.items()) {
            if (!data.is_object()) Fail(name, "an object");
            if (!sources_.emplace(name, Source{file, data}).second)
                Fail(name, "a name that no other clip has");
        }
    }

    std::vector<Clip> ReadAll() {
        std::vector<Clip> clips;
        for (const auto& [name, source] : sources_) {
            try {
                clips.push_back(Read(name));
            } catch (const json::exception& error) {  // a value of a wrong type
                throw DataError(file_, name, error.what());
            }
        }
        return clips;
    }

private:
    struct Source {
        std::string file;
        json data;
    };

    Clip Read(const std::string& name) {
        const json& data = sources_.at(name).data;
        file_ = sources_.at(name).file;
        static const std::set<std::string> words{"seconds", "loops",  "mirrored", "base",
                                                 "ground",  "stride", "events",   "poses"};
        for (const auto& [word, value] : data.items())
            if (!words.contains(word)) Fail(name + "." + word, "one of the words of a clip");
        Clip clip;
        clip.name_ = name;
        clip.seconds_ = Number(data, "seconds", name);
        if (!(clip.seconds_ > 0)) Fail(name + ".seconds", "a length above 0");
        clip.loops_ = data.value("loops", false);
        clip.stride_ = data.value("stride", 0.0f);
        ReadEvents(data, clip);
        const std::array<Curve, kNumbers> curves = ReadCurves(name, clip.loops_);
        Bake(curves, ReadGround(data, name), clip);
        return clip;
    }

    [[noreturn]] void Fail(const std::string& place, const std::string& expected) const {
        throw DataError(file_, place, "expected " + expected);
    }

    float Number(const json& data, const char* key, const std::string& place) const {
        const auto found = data.find(key);
        if (found == data.end() || !found->is_number()) Fail(place + "." + key, "a number");
        return found->get<float>();
    }

    Ground ReadGround(const json& data, const std::string& name) const {
        const std::string ground = data.value("ground", "feet");
        if (ground != "feet" && ground != "body" && ground != "none")
            Fail(name + ".ground", "feet, body or none");
        return ground == "feet" ? Ground::Feet : ground == "body" ? Ground::Body : Ground::None;
    }

    void ReadEvents(const json& data, Clip& clip) const {
        const json events = data.value("events", json::object());
        for (const auto& [event, moments] : events.items()) {
            for (const json& moment : moments) {
                if (!moment.is_number() || moment < 0 || moment > 1)
                    Fail(clip.name_ + ".events." + event, "a list of moments from 0 to 1");
                const float at = moment.get<float>();
                clip.events_.push_back({event, clip.loops_ && at == 1 ? 0 : at});
            }
        }
        std::stable_sort(clip.events_.begin(), clip.events_.end(),
                         [](const ClipEvent& a, const ClipEvent& b) { return a.at < b.at; });
    }

    std::array<Curve, kNumbers> ReadCurves(const std::string& name, bool loops) {
        const json& data = sources_.at(name).data;
        const json poses = data.value("poses", json::array());
        if (!poses.is_array() || poses.empty()) Fail(name + ".poses", "a list of poses");

        std::array<std::vector<CurveKey>, kNumbers> keys;
        const bool mirrored = data.value("mirrored", false);
        for (size_t i = 0; i < poses.size(); ++i) {
            const std::string place = name + ".poses[" + std::to_string(i) + "]";
            const float at = poses[i].contains("at") ? Number(poses[i], "at", place) : 0;
            if (at < 0 || at > 1 || (mirrored && at >= 0.5f))
                Fail(place + ".at", mirrored ? "a moment in the first half" : "a moment from 0 to 1");
            ReadPose(poses[i], place, at, keys);
        }
        if (mirrored) AddMirroredHalf(keys);

        const Numbers base = BaseOf(name);
        std::array<Curve, kNumbers> curves;
        for (int n = 0; n < kNumbers; ++n) {
            std::vector<CurveKey>& line = keys[n];
            if (line.empty()) line.push_back({0, base[n]});
            // A loop runs smoothly through its end, so its keys are repeated before and after it. Only the
            // turn of the root isn't, since it adds up from pass to pass.
            if (loops && n != kRoot) {
                const std::vector<CurveKey> once = line;
                for (const CurveKey& key : once) {
                    line.push_back({key.time - 1, key.value});
                    line.push_back({key.time + 1, key.value});
                }
            }
            curves[n] = Curve::Smooth(std::move(line));
        }
        return curves;
    }

    void ReadPose(const json& pose, const std::string& place, float at,
                  std::array<std::vector<CurveKey>, kNumbers>& keys) const {
        for (const auto& [word, value] : pose.items()) {
            if (word == "at") continue;
            if (word == "root") {
                keys[kRoot].push_back({at, Number(pose, "root", place)});
                continue;
            }
            const std::vector<int> bones = BonesNamed(word);
            if (bones.empty() && word != "move") Fail(place + "." + word, "the name of a bone");
            if (!value.is_array() || value.empty() || value.size() > 3)
                Fail(place + "." + word, "up to three numbers");
            for (size_t i = 0; i < value.size(); ++i) {
                if (!value[i].is_number()) Fail(place + "." + word, "up to three numbers");
                const CurveKey key{at, value[i].get<float>()};
                if (word == "move") keys[kMove + i].push_back(key);
                for (const int bone : bones) keys[bone * 3 + i].push_back(key);
            }
        }
    }

    static void AddMirroredHalf(std::array<std::vector<CurveKey>, kNumbers>& keys) {
        const std::array<std::vector<CurveKey>, kNumbers> half = keys;
        for (int n = 0; n < kNumbers; ++n) {
            const auto [from, sign] = Mirrored(n);
            for (const CurveKey& key : half[from]) keys[n].push_back({key.time + 0.5f, key.value * sign});
        }
    }

    // The first moment of the clip that this one names as its base.
    Numbers BaseOf(const std::string& name) {
        Numbers numbers{};
        const json& data = sources_.at(name).data;
        const auto base = data.find("base");
        if (base == data.end()) return numbers;
        if (!base->is_string() || !sources_.contains(base->get<std::string>()) || depth_ > 8)
            Fail(name + ".base", "the name of another clip");
        ++depth_;
        file_ = sources_.at(base->get<std::string>()).file;
        const std::array<Curve, kNumbers> curves = ReadCurves(base->get<std::string>(), false);
        file_ = sources_.at(name).file;
        --depth_;
        for (int n = 0; n < kNumbers; ++n) numbers[n] = n == kRoot ? 0 : curves[n](0);
        return numbers;
    }

    static void Bake(const std::array<Curve, kNumbers>& curves, Ground ground, Clip& clip) {
        const int last = std::max(1, static_cast<int>(std::ceil(clip.seconds_ * kFramesPerSecond)));
        for (int frame = 0; frame <= last; ++frame) {
            const float at = static_cast<float>(frame) / static_cast<float>(last);
            Numbers numbers;
            for (int n = 0; n < kNumbers; ++n) numbers[n] = curves[n](at);
            BodyPose pose;
            for (int bone = 0; bone < kBoneCount; ++bone) pose.turns[bone] = TurnOf(bone, &numbers[bone * 3]);
            pose.hips = {numbers[kMove], numbers[kMove + 1], numbers[kMove + 2]};
            pose.hips.y += RiseToGround(pose, ground);
            clip.frames_.push_back(pose);
            if (curves[kRoot].Keys().size() > 1) clip.rootTurns_.push_back(numbers[kRoot]);
        }
    }

    std::map<std::string, Source> sources_;
    std::string file_;  // being read
    int depth_ = 0;     // of bases that have a base
};

std::vector<Clip> ReadClips(const std::vector<ClipFile>& files) {
    ClipReader reader;
    for (const ClipFile& file : files) reader.Add(file.name, ParseJson(file.text, file.name));
    return reader.ReadAll();
}

}  // namespace engine
