#pragma once
#include <deque>
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/core/log_record.h"
#include "game/base/singletons.h"

namespace game {

class UIButton;
class UIDebugMenu;
using LogData = engine::LogMessage;

// Raises an event for each message that was logged since the last tick, and keeps the latest messages.
class ConsoleLogListener final : public SingletonMono<ConsoleLogListener> {
public:
    static constexpr size_t kMostLogs = 1000;

    static inline Event<const LogData&> LogMessageReceived;
    std::deque<LogData> Logs;
    size_t ReceivedCount() const { return received_; }  // including messages that are no longer kept

    void OnCreated() override { LogRecord::Keep(true); }
    void OnFrame() override;
    void OnDestroyed() override { LogRecord::Keep(false); }

private:
    size_t received_ = 0;
};

// A line of the list.
class UIConsoleLogElement final : public Component {
public:
    Event<const std::string&, const std::string&> Clicked;  // title and stack trace
    Color logColor = kWhite, warningColor{1, 235 / 255.0f, 4 / 255.0f, 1}, errorColor{1, 0, 0, 1},
          exceptionColor{1, 0, 1, 1}, assertionColor{0.5f, 0.5f, 0.5f, 1};
    Ref<Text> titleText;
    Ref<Image> background;

    void Init(const std::string& logString, const std::string& stackTrace, LogType type);
    void OnClick() { Clicked(logTitle_, stack_); }
    LogType Type() const { return type_; }

private:
    std::string logTitle_, stack_;
    LogType type_ = LogType::Log;
};

// The log page: a coloured line for each message, and below the lines the details of the one that was tapped.
// When the page opens, it adds the messages that came while it was closed.
class UIConsoleLogVisualiser final : public Component {
public:
    static constexpr size_t kFull = 100;  // lines; after two more the list takes none until it is cleared

    const Template* logElementPrefab = nullptr;
    Ref<SceneObject> panel;
    Ref<Text> detailsText, errorsOnlyBtnText;
    bool ignoreWarnings = false;

    void Clear();
    void SwitchNonErrors();
    static bool IsError(LogType type) { return type == LogType::Error || type == LogType::Exception; }
    void UpdateDetails(const std::string& outputTitle, const std::string& stack);
    const std::vector<Ref<UIConsoleLogElement>>& Elements() const { return elements_; }

    void OnEnabled() override;

private:
    void OnMessage(const LogData& message);
    void RefreshButton();

    std::vector<Ref<UIConsoleLogElement>> elements_;
    size_t seen_ = 0;  // ReceivedCount() at the last message that was added
    bool errorsOnly_ = false;
};

// Shows a dot when an error comes while the log page isn't open.
class UIConsoleErrorsNotifier final : public Component {
public:
    Ref<SceneObject> notifyDot;

    void OnEnabled() override;
    void OnStarted() override { notifyDot->SetActive(false); }

private:
    void OnMessage(const LogData& message);
    void OnMenuOpened() { notifyDot->SetActive(false); }
};

}  // namespace game
