#include "tools/console/SampleConsole.h"
#include <algorithm>

namespace Korvane::Tools {

constexpr int MinDollPercent = 42, MaxDollPercent = 120;

static std::vector<int> DollPercentages() {
    std::vector<int> all;
    for (int percent = MaxDollPercent; percent >= MinDollPercent; percent -= 2) all.push_back(percent);
    return all;
}

static std::string FormatPercent(int percent) { return std::to_string(percent) + "%"; }

void SampleConsole::Started() {
    AddContext("Hero", CreateHeroGroups());
    AddContext("Colour", CreateColorGroups());
    ShowContext("Hero");
    SetHero(_heroes.at(0));
    SetSize(_sizePercent);
    _light->color = _lights.at(0).Value;
}

std::vector<ConsoleCommandGroup> SampleConsole::CreateHeroGroups() {
    const auto hero = std::make_shared<ConsoleDropdownCommandOf<HeroOption>>(
        "Hero", [this] { return _heroes; }, &HeroOption::Name, [this](const auto& option) { SetHero(option); }, false);
    const auto smaller = std::make_shared<ConsoleCommand>("Smaller", [this] { SetSize(_sizePercent - 10); });
    const auto normal = std::make_shared<ConsoleCommand>("Normal", [this] { SetSize(100); });
    const auto larger = std::make_shared<ConsoleCommand>("Larger", [this] { SetSize(_sizePercent + 10); });
    const auto resize = std::make_shared<ConsoleDropdownCommandOf<int>>(
        "Resize", DollPercentages, FormatPercent, [this](int percent) { SetSize(percent); }, true);
    return {{"Who", {hero}}, {"Size", {smaller, normal, larger}}, {"Exact size", {resize}}};
}

std::vector<ConsoleCommandGroup> SampleConsole::CreateColorGroups() {
    const auto light = std::make_shared<ConsoleMultipleOptionsCommandOf<ColorOption>>(
        "Light", [this] { return _lights; }, &ColorOption::Name,
        [this](const auto& option) { _light->color = option.Value; });
    const auto tint = std::make_shared<ConsoleDropdownMultipleButtonsCommandOf<ColorOption>>(
        "Tint", [this] { return _tints; }, &ColorOption::Name,
        [this](const auto& option) { SetTint(option.Value, _tintStrength); },
        std::vector<ButtonData>{{"Weaker", [this] { SetTint(_tint, _tintStrength - 0.2f); }},
                                {"Stronger", [this] { SetTint(_tint, _tintStrength + 0.2f); }}});
    return {{"Light", {light}}, {"Tint", {tint}}};
}

// ---- hosting

void SampleConsole::AddContext(const std::string& name, std::vector<ConsoleCommandGroup> groups) {
    auto& tab = Copy(*_tabTemplate, _tabs->object());
    tab.Initialize(name, name);
    tab.object().Get<Toggle>()->group = _tabs;
    Listen(tab.OnClickCallback, [this](const std::string& contextName) { ShowContext(contextName); });
    auto& container = Copy(*_containerTemplate, _containers);
    for (const auto& group : groups) Copy(*_groupTemplate, container.ContentAnchor()).Initialize(name, group, this);
    _contexts[name] = {tab, container, std::move(groups)};
}

void SampleConsole::ShowContext(const std::string& name) {
    _contexts.at(name).TabView->object().Get<Toggle>()->Set(true);
    for (const auto& [contextName, context] : _contexts) context.ContainerView->object().SetActive(contextName == name);
}

void SampleConsole::ButtonClicked(Button&, const std::string& contextName, const std::string& groupName,
                                  const std::string& commandName) {
    for (const auto& group : _contexts.at(contextName).Groups)
        for (const auto& command : group.Commands)
            if (group.Name == groupName && command->Name() == commandName) command->Execute({});
}

// ---- the doll

void SampleConsole::SetHero(const HeroOption& hero) {
    for (auto& previous : _doll->object().children()) previous.Destroy();
    Copy(*hero.Doll, _doll->object());
}

void SampleConsole::SetSize(int percent) {
    _sizePercent = std::clamp(percent, MinDollPercent, MaxDollPercent);
    _doll->object().scale = vec3(_sizePercent / 100.f);
    _sizeLabel->text = "Size " + FormatPercent(_sizePercent);
}

void SampleConsole::SetTint(const Color& tint, float strength) {
    _tint = tint;
    _tintStrength = std::clamp(strength, 0.2f, 1.f);
    _doll->overlayColor = tint.WithAlpha(tint.a * _tintStrength);
}

} // namespace Korvane::Tools
