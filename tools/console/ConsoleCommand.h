#pragma once
#include <any>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Korvane::Tools {

using CommandParams = std::vector<std::any>;

class IConsoleCommand {
public:
    virtual ~IConsoleCommand() = default;
    virtual const std::string& Name() const = 0;
    virtual void Execute(const CommandParams& params) = 0;
};

/// A plain command, shown as a button. It ignores its parameters.
class ConsoleCommand : public IConsoleCommand {
public:
    ConsoleCommand(std::string name, std::function<void()> action)
        : _name(std::move(name)), _action(std::move(action)) {}
    const std::string& Name() const override { return _name; }
    void Execute(const CommandParams&) override { _action(); }

private:
    std::string _name;
    std::function<void()> _action;
};

struct ConsoleCommandGroup {
    std::string Name;
    std::vector<std::shared_ptr<IConsoleCommand>> Commands;
};

// ---- commands with options: their first parameter is the chosen index, an `int`

class IDropdownOptionsProvider {
public:
    virtual ~IDropdownOptionsProvider() = default;
    /// The captions of the options as they are now.
    virtual std::vector<std::string> Options() const = 0;
};

struct ButtonData {
    std::string Name;
    std::function<void()> Callback; // optional
};

/// A dropdown that runs on every change or, with `UseButton`, only when its button is clicked.
class ConsoleDropdownCommand : public IConsoleCommand, public IDropdownOptionsProvider {
public:
    explicit ConsoleDropdownCommand(bool useButton) : UseButton(useButton) {}
    const bool UseButton;
};

/// A dropdown that runs on every change, followed by buttons with callbacks of their own.
class ConsoleDropdownMultipleButtonsCommand : public IConsoleCommand, public IDropdownOptionsProvider {
public:
    explicit ConsoleDropdownMultipleButtonsCommand(std::vector<ButtonData> buttonDatas)
        : ButtonDatas(std::move(buttonDatas)) {}
    const std::vector<ButtonData> ButtonDatas;
};

/// A dropdown alone that runs on every change.
class ConsoleMultipleOptionsCommand : public IConsoleCommand, public IDropdownOptionsProvider {};

/// The index in `params`; absent, with a logged warning, if there is none or it is not below `optionCount`.
std::optional<std::size_t> ChosenIndex(const IConsoleCommand& command, const CommandParams& params,
                                       std::size_t optionCount);

/// Implements one of the three kinds for options of type T. `Execute` asks the provider again, so an index refers to
/// the list at the time of the choice.
template <class Kind, class T> class OptionsCommandOf : public Kind {
public:
    /// `kindArguments` go to the kind's constructor: `useButton` or `buttonDatas`.
    template <class... KindArguments>
    OptionsCommandOf(std::string name, std::function<std::vector<T>()> optionsProvider,
                     std::function<std::string(const T&)> optionStringifier, std::function<void(const T&)> action,
                     KindArguments... kindArguments)
        : Kind(std::move(kindArguments)...), OptionsProvider(std::move(optionsProvider)),
          OptionStringifier(std::move(optionStringifier)), _name(std::move(name)), _action(std::move(action)) {}

    const std::function<std::vector<T>()> OptionsProvider;
    const std::function<std::string(const T&)> OptionStringifier;

    const std::string& Name() const override { return _name; }
    std::vector<std::string> Options() const override {
        std::vector<std::string> captions;
        for (const auto& value : OptionsProvider()) captions.push_back(OptionStringifier(value));
        return captions;
    }
    void Execute(const CommandParams& params) override {
        const auto values = OptionsProvider();
        if (const auto index = ChosenIndex(*this, params, values.size())) _action(values[*index]);
    }

private:
    std::string _name;
    std::function<void(const T&)> _action;
};

template <class T> using ConsoleDropdownCommandOf = OptionsCommandOf<ConsoleDropdownCommand, T>;
template <class T>
using ConsoleDropdownMultipleButtonsCommandOf = OptionsCommandOf<ConsoleDropdownMultipleButtonsCommand, T>;
template <class T> using ConsoleMultipleOptionsCommandOf = OptionsCommandOf<ConsoleMultipleOptionsCommand, T>;

} // namespace Korvane::Tools
