#include "engine/core/event.h"

#include "support/world_test.h"

using namespace engine;

namespace {
class Listener : public Component {
public:
    std::vector<int> heard;
    Ref<Event<int>> event;
    virtual void Hear(int value) { heard.push_back(value); }
    void HearOnce(int value) {
        heard.push_back(value);
        event->Remove<&Listener::HearOnce>(this);
    }
};
class LoudListener : public Listener {
public:
    void Hear(int value) override { heard.push_back(-value); }
};
int freeCalls = 0;
void FreeHandler(int) { ++freeCalls; }
// Listens while it is enabled.
class Guest : public Listener {
public:
    int heardWhenDisabled = 0;
    void OnEnabled() override {
        Listen<&Listener::Hear>(*event);
        Listen<&FreeHandler>(*event);
    }
    void OnDisabled() override {
        if (!event) return;
        const size_t before = heard.size();
        event->Raise(0);
        heardWhenDisabled += static_cast<int>(heard.size() - before);
    }
};
using EventTest = WorldTest;
}  // namespace

TEST_F(EventTest, HandlersAreKnownByObjectAndMethod) {
    freeCalls = 0;
    Event<int> event;
    Listener& a = Create().AddComponent<Listener>();
    Listener& b = Create().AddComponent<LoudListener>();
    event.Add<&Listener::Hear>(&a);
    event.AddOnce<&Listener::Hear>(&a);
    event.Add<&Listener::Hear>(&b);
    event.Add<&FreeHandler>();
    event(1);
    event.Remove<&Listener::Hear>(&a);
    event.Remove<&FreeHandler>();
    event(2);
    EXPECT_EQ(a.heard, (std::vector{1}));
    EXPECT_EQ(b.heard, (std::vector{-1, -2}));
    EXPECT_EQ(freeCalls, 1);
}

TEST_F(EventTest, RaiseWalksTheListAsItStood) {
    Event<int> event;
    Listener& self = Create().AddComponent<Listener>([&](Listener& l) { l.event = &event; });
    Listener& removed = Create().AddComponent<Listener>();
    Listener& added = Create().AddComponent<Listener>();
    event.Add<&Listener::HearOnce>(&self);
    event.Add(nullptr, [&](int) {
        event.Remove<&Listener::Hear>(&removed);
        event.AddOnce<&Listener::Hear>(&added);
    });
    event.Add<&Listener::Hear>(&removed);
    event(1);
    event(2);
    EXPECT_EQ(self.heard, (std::vector{1}));
    EXPECT_EQ(removed.heard, (std::vector{1}));
    EXPECT_EQ(added.heard, (std::vector{2}));
}

TEST_F(EventTest, RaisesNest) {
    Event<int> event;
    std::vector<int> heard;
    event.Add(nullptr, [&](int depth) {
        heard.push_back(depth);
        if (depth < 2) event(depth + 1);
    });
    event.Add(nullptr, [&](int depth) { heard.push_back(-depth); });
    event(0);
    EXPECT_EQ(heard, (std::vector{0, 1, 2, -2, -1, 0}));
}

TEST_F(EventTest, HandlerGoesWithItsOwnerAndSurvivesItsDisabling) {
    Event<int> event;
    Listener& listener = Create().AddComponent<Listener>();
    event.Add<&Listener::Hear>(&listener);
    listener.SetEnabled(false);
    event(1);
    EXPECT_EQ(listener.heard.size(), 1u);
    Destroy(listener.Object());
    world.Tick();
    event(2);
    EXPECT_TRUE(event.Empty());
}

TEST_F(EventTest, WhoListensHearsAsLongAsHeIsEnabled) {
    Event<int> event;
    Guest& guest = Create().AddComponent<Guest>([&](Guest& g) { g.event = &event; });
    Listener& always = Create().AddComponent<Listener>();
    event.Add<&Listener::Hear>(&always);
    freeCalls = 0;
    event(1);
    guest.SetEnabled(false);
    event(2);
    guest.SetEnabled(true);
    guest.Object().SetActive(false);
    guest.Object().SetActive(true);
    event(3);
    EXPECT_EQ(guest.heard, (std::vector{1, 3}));
    EXPECT_EQ(guest.heardWhenDisabled, 0);
    EXPECT_EQ(freeCalls, 2);
    guest.StopListening();
    event(3);
    EXPECT_EQ(guest.heard.size(), 2u);
    always.SetEnabled(false);
    Destroy(guest.Object());
    world.Tick();
    event(4);
    EXPECT_EQ(always.heard.back(), 4);
    EXPECT_EQ(event.Count(), 1);
}

TEST_F(EventTest, WhoIsDisabledDuringARaiseStillHearsIt) {
    Event<int> event;
    Guest* guest = nullptr;
    event.Add(nullptr, [&](int value) {
        if (value != 1) return;
        guest->SetEnabled(false);
        guest->SetEnabled(true);
    });
    guest = &Create().AddComponent<Guest>([&](Guest& g) { g.event = &event; });
    event(1);
    EXPECT_EQ(guest->heard, (std::vector{1}));
    event(2);
    EXPECT_EQ(guest->heard, (std::vector{1, 2}));
}

TEST_F(EventTest, AListenerOutlivesTheEventAndListensOnlyWhileEnabled) {
    auto event = std::make_unique<Event<int>>();
    Guest& guest = Create().AddComponent<Guest>([&](Guest& g) { g.event = event.get(); });
    Event<int> next;
    guest.event = &next;
    event.reset();
    guest.SetEnabled(false);
    EXPECT_THROW(guest.Listen<&Listener::Hear>(next), Error);
    EXPECT_TRUE(next.Empty());
    guest.SetEnabled(true);
    next(5);
    EXPECT_EQ(guest.heard, (std::vector{5}));
}

TEST_F(EventTest, ErrorEndsOneHandlerAlone) {
    ExpectErrors();
    Event<std::string> event;
    std::string last;
    event.Add(nullptr, [](std::string) { throw Error("no"); });
    event.Add(nullptr, [&](std::string text) { last = std::move(text); });
    event.Add(nullptr, [&](std::string text) { last += text; });
    event("x");
    EXPECT_EQ(last, "xx");
}

TEST_F(EventTest, KeepsOrderWhileHandlersComeAndGo) {
    Event<> event;
    std::vector<int> heard;
    std::map<int, int> expected;  // what each handler notes, by its number
    for (int i = 0; i < 200; ++i) {
        const int number = event.Add(nullptr, [&heard, i] { heard.push_back(i); });
        expected[number] = i;
        if (i % 3 == 0) continue;
        const auto oldest = std::next(expected.begin(), i % 5 % std::ssize(expected));
        event.Remove(oldest->first);
        expected.erase(oldest);
    }
    event();
    std::vector<int> left;
    for (const auto& [number, i] : expected) left.push_back(i);
    EXPECT_EQ(heard, left);
    EXPECT_EQ(event.Count(), std::ssize(left));
}
