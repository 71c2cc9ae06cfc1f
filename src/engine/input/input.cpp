#include "engine/input/input.h"

#include <algorithm>
#include <string>

#include "engine/core/time.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

enum class Happening { Press, Move, Release, Wheel, KeyDown, KeyUp, LetGo };
struct Report {
    Happening what;
    int finger = 0;
    Vec2 place{0};
    std::string key;
};

struct Key {
    std::string name;
    bool held = false;
    bool changed = false;  // in this tick
};

struct Screen {
    Vec2 size{Vec2(1080, 1920)};
    Rect safe{0, 0, 1080, 1920};
} screen;

Vec2 ToPixels(Vec2 place) { return {place.x * screen.size.x, (1 - place.y) * screen.size.y}; }

// A system of the world, so that a new world begins with no finger down.
class Reports {
public:
    explicit Reports(World& world) {
        world.At(Phase::Input, [this] { Take(); });
    }
    static Reports& Current() { return World::Current().System<Reports>(); }

    std::vector<Report> waiting;
    std::vector<Touch> touches;
    std::vector<Key> keys;
    int pointer = 0;  // the finger that is the mouse: the last to come down
    Vec2 mouse{0};
    Vec2 wheel{0};
    float lead = 0;         // ticks; see Input::SetLead
    double sincePress = 1;  // real seconds

    const Touch* Pointer() const { return Find(pointer); }
    const Key* Find(std::string_view name) const {
        const auto found = std::ranges::find(keys, name, &Key::name);
        return found == keys.end() ? nullptr : &*found;
    }
    const Touch* Find(int finger) const {
        const auto found = std::ranges::find(touches, finger, &Touch::finger);
        return found == touches.end() ? nullptr : &*found;
    }

private:
    void Take();
    bool Take(const Report& report);
    bool TakeKey(const std::string& name, bool down);
    int CountTaps(Vec2 place);
    void Advance(Touch& touch);
    void TakeAllBack();

    struct {
        Vec2 place{0};
        int inARow = 0;
    } lastTap_;
};

void Reports::Take() {
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : touches) touch.phase = TouchPhase::Stationary;
    for (Key& key : keys) key.changed = false;
    wheel = Vec2(0);
    sincePress += Time::kTick;

    // A tick sees one phase of each finger and key, so a tap faster than a tick is spread over two.
    size_t taken = 0;
    while (taken < waiting.size() && Take(waiting[taken])) ++taken;
    waiting.erase(waiting.begin(), waiting.begin() + static_cast<std::ptrdiff_t>(taken));
    for (Touch& touch : touches) Advance(touch);
}

void Reports::Advance(Touch& touch) {
    constexpr float kLittle = 0.01f;  // pixels
    constexpr float kSlip = 0.05f;    // of an upright screen's width
    const Vec2 before = touch.position, left = touch.latest - before;
    const bool arrives = lead == 0 || touch.phase >= TouchPhase::Ended || glm::length(left) < kLittle;
    touch.position = arrives ? touch.latest : before + left / (1 + lead);
    touch.change = touch.position - before;
    touch.strayed |= glm::distance(touch.position, touch.from) > kSlip * Input::UprightWidth();
    if (touch.phase != TouchPhase::Stationary) return;
    if (touch.change != Vec2(0)) touch.phase = TouchPhase::Moved;
    if (touch.finger == pointer) mouse = touch.position;
}

// False when the report has to wait for the next tick.
bool Reports::Take(const Report& report) {
    Touch* touch = const_cast<Touch*>(Find(report.finger));
    const bool began = touch && touch->phase == TouchPhase::Began;
    const bool ended = touch && touch->phase >= TouchPhase::Ended;
    switch (report.what) {
        case Happening::Press:
            if (ended || (Pointer() && Pointer()->phase >= TouchPhase::Ended)) return false;
            if (touch) return true;
            pointer = report.finger;
            mouse = ToPixels(report.place);
            touches.push_back(
                {report.finger, mouse, Vec2(0), TouchPhase::Began, CountTaps(report.place), mouse, mouse});
            return true;
        case Happening::Move:
            if (began) return false;
            if (report.finger == pointer || (report.finger == 0 && !Pointer()))
                mouse = ToPixels(report.place);
            if (touch && !ended) touch->latest = ToPixels(report.place);
            return true;
        case Happening::Release:
            if (began) return false;
            if (touch && !ended) touch->phase = TouchPhase::Ended;
            return true;
        case Happening::Wheel:
            wheel += report.place;
            return true;
        case Happening::KeyDown:
            return TakeKey(report.key, true);
        case Happening::KeyUp:
            return TakeKey(report.key, false);
        case Happening::LetGo:
            TakeAllBack();
            return true;
    }
    return true;
}

int Reports::CountTaps(Vec2 place) {
    constexpr double kSoon = 0.4;   // seconds from one press to the next
    constexpr float kNear = 0.05f;  // fraction of the screen's width or height
    const bool goesOn = sincePress < kSoon && glm::distance(place, lastTap_.place) < kNear;
    sincePress = 0;
    lastTap_ = {place, goesOn ? lastTap_.inARow + 1 : 1};
    return lastTap_.inARow;
}

bool Reports::TakeKey(const std::string& name, bool down) {
    Key* key = const_cast<Key*>(Find(name));
    if (!key) key = &keys.emplace_back(name);
    if (key->held == down) return true;  // a held key repeats itself
    if (key->changed) return false;
    key->held = down;
    key->changed = true;
    return true;
}

void Reports::TakeAllBack() {
    for (Touch& touch : touches)
        if (touch.phase < TouchPhase::Ended) touch.phase = TouchPhase::Canceled;
    for (Key& key : keys) {
        key.changed = key.held;
        key.held = false;
    }
}

void Happened(Report report) {
    if (World::Exists()) Reports::Current().waiting.push_back(std::move(report));
}

}  // namespace

const std::vector<Touch>& Input::Touches() { return Reports::Current().touches; }
double Input::SinceLastPress() { return Reports::Current().sincePress; }

bool Input::MouseDown() {
    const Touch* touch = Reports::Current().Pointer();
    return touch && touch->phase == TouchPhase::Began;
}
bool Input::MouseHeld() {
    const Touch* touch = Reports::Current().Pointer();
    return touch && touch->phase < TouchPhase::Ended;
}
bool Input::MouseUp() {
    const Touch* touch = Reports::Current().Pointer();
    return touch && touch->phase >= TouchPhase::Ended;
}
bool Input::MouseStrayed() {
    const Touch* touch = Reports::Current().Pointer();
    return touch && touch->strayed;
}
Vec2 Input::MousePosition() { return Reports::Current().mouse; }
Vec2 Input::Wheel() { return Reports::Current().wheel; }

bool Input::KeyDown(std::string_view name) {
    const Key* key = Reports::Current().Find(name);
    return key && key->held && key->changed;
}
bool Input::KeyHeld(std::string_view name) {
    const Key* key = Reports::Current().Find(name);
    return key && key->held;
}
bool Input::KeyUp(std::string_view name) {
    const Key* key = Reports::Current().Find(name);
    return key && !key->held && key->changed;
}

Vec2 Input::ScreenSize() { return screen.size; }
float Input::UprightWidth() { return std::min(screen.size.x, screen.size.y * 9 / 16); }
Rect Input::SafeArea() { return screen.safe; }

void Input::Press(int finger, Vec2 place) { Happened({Happening::Press, finger, place}); }
void Input::Move(int finger, Vec2 place) { Happened({Happening::Move, finger, place}); }
void Input::Release(int finger) { Happened({Happening::Release, finger}); }
void Input::TurnWheel(Vec2 notches) { Happened({Happening::Wheel, 0, notches}); }
void Input::PressKey(std::string_view key) { Happened({Happening::KeyDown, 0, Vec2(0), std::string(key)}); }
void Input::ReleaseKey(std::string_view key) { Happened({Happening::KeyUp, 0, Vec2(0), std::string(key)}); }
void Input::LetGo() { Happened({Happening::LetGo}); }
void Input::SetLead(float ticks) { Reports::Current().lead = std::max(ticks, 0.0f); }
void Input::PassUnplayed(double seconds) {
    Reports& reports = Reports::Current();
    const auto isPress = [](const Report& report) { return report.what == Happening::Press; };
    if (std::ranges::none_of(reports.waiting, isPress)) reports.sincePress += seconds;
}

void Input::SetScreen(Vec2 size, Rect safe) {
    if (!(size.x > 0 && size.y > 0)) return;
    screen.size = size;
    screen.safe = safe.width > 0 && safe.height > 0 ? safe : Rect{0, 0, size.x, size.y};
}

}  // namespace engine
