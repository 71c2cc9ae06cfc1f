#include "game/tools/debug/log_view.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/tools/debug/debug_menu.h"
#include "game/widgets/button.h"

namespace game {

void ConsoleLogListener::OnFrame() {
    for (LogData& message : LogRecord::Take()) {
        if (Logs.size() == kMostLogs) Logs.pop_front();
        Logs.push_back(std::move(message));
        ++received_;
        LogMessageReceived(Logs.back());
    }
}

// --- a line

void UIConsoleLogElement::Init(const std::string& logString, const std::string& stackTrace, LogType type) {
    logTitle_ = logString;
    stack_ = stackTrace;
    type_ = type;
    titleText->text = logString;
    const Color colors[]{errorColor, assertionColor, warningColor, logColor, exceptionColor};
    const auto index = static_cast<size_t>(type);
    background->color = index < std::size(colors) ? colors[index] : kWhite;
}

// --- the list

void UIConsoleLogVisualiser::OnEnabled() {
    RefreshButton();
    Listen<&UIConsoleLogVisualiser::OnMessage>(ConsoleLogListener::LogMessageReceived);
    const ConsoleLogListener* collector = ConsoleLogListener::instance.Get();
    if (!collector) return;
    const size_t missed = std::min(collector->ReceivedCount() - seen_, collector->Logs.size());
    for (size_t i = collector->Logs.size() - missed; i < collector->Logs.size(); ++i)
        OnMessage(collector->Logs[i]);
}

void UIConsoleLogVisualiser::OnMessage(const LogData& message) {
    if (elements_.size() > kFull + 1) return;
    if (ConsoleLogListener::instance) seen_ = ConsoleLogListener::instance->ReceivedCount();
    UIConsoleLogElement& line =
        *Instantiate(*logElementPrefab, panel.Get()).GetComponent<UIConsoleLogElement>();
    line.Init(message.text, message.stackTrace, message.type);
    line.Clicked.Add<&UIConsoleLogVisualiser::UpdateDetails>(this);
    elements_.push_back(&line);
    const bool isHiddenWarning = ignoreWarnings && message.type == LogType::Warning;
    line.Object().SetActive(IsError(message.type) || (!errorsOnly_ && !isHiddenWarning));
}

void UIConsoleLogVisualiser::Clear() {
    for (const Ref<UIConsoleLogElement>& line : elements_) Destroy(line->Object());
    elements_.clear();
}

void UIConsoleLogVisualiser::SwitchNonErrors() {
    errorsOnly_ = !errorsOnly_;
    RefreshButton();
    for (const Ref<UIConsoleLogElement>& line : elements_)
        line->Object().SetActive(IsError(line->Type()) || !errorsOnly_);
}

void UIConsoleLogVisualiser::RefreshButton() { errorsOnlyBtnText->text = errorsOnly_ ? "ERRORS" : "ALL"; }

void UIConsoleLogVisualiser::UpdateDetails(const std::string& outputTitle, const std::string& stack) {
    detailsText->text = outputTitle + "\n\n" + stack;
}

// --- the dot

void UIConsoleErrorsNotifier::OnEnabled() {
    Listen<&UIConsoleErrorsNotifier::OnMessage>(ConsoleLogListener::LogMessageReceived);
    Listen<&UIConsoleErrorsNotifier::OnMenuOpened>(UIDebugMenu::Opened);
}

void UIConsoleErrorsNotifier::OnMessage(const LogData& message) {
    const UIDebugMenu* menu = UIDebugMenu::instance.Get();
    if (!menu || !UIConsoleLogVisualiser::IsError(message.type)) return;
    if (!menu->IsOpened() || !menu->LogsOpened()) notifyDot->SetActive(true);
}

}  // namespace game
