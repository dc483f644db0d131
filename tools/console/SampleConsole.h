#pragma once
#include "tools/console/CommandConsoleViewItem.h"
#include "tools/console/CommandContextView.h"
#include <map>

namespace Korvane::Tools {

/// The host of `scenes/Console`, and an example for other hosts. Its commands change only the doll beside the panel.
class SampleConsole : public Component, public IConsoleCommandButtonListener {
public:
    struct HeroOption {
        std::string Name;
        Template<SceneObject> Doll;
        BOOST_DESCRIBE_CLASS(HeroOption, (), (Name, Doll), (), ())
    };
    struct ColorOption {
        std::string Name;
        Color Value;
        BOOST_DESCRIBE_CLASS(ColorOption, (), (Name, Value), (), ())
    };

    void ButtonClicked(Button& sender, const std::string& contextName, const std::string& groupName,
                       const std::string& commandName) override;
    BOOST_DESCRIBE_CLASS(SampleConsole, (Component), (), (),
                         (_tabs, _containers, _tabTemplate, _containerTemplate, _groupTemplate, _doll, _light,
                          _sizeLabel, _heroes, _lights, _tints))

private:
    void Started() override;
    std::vector<ConsoleCommandGroup> CreateHeroGroups();
    std::vector<ConsoleCommandGroup> CreateColorGroups();
    void AddContext(const std::string& name, std::vector<ConsoleCommandGroup> groups);
    void ShowContext(const std::string& name);

    void SetHero(const HeroOption& hero);
    void SetSize(int percent);
    void SetTint(const Color& tint, float strength);

    Ref<ToggleGroup> _tabs;
    Ref<SceneObject> _containers;
    Template<CommandConsoleTabView> _tabTemplate;
    Template<CommandConsoleContainerView> _containerTemplate;
    Template<CommandConsoleViewItem> _groupTemplate;
    Ref<GraphicGroup> _doll;
    Ref<Image> _light;
    Ref<Label> _sizeLabel;
    std::vector<HeroOption> _heroes;
    std::vector<ColorOption> _lights, _tints;

    std::map<std::string, CommandContextView> _contexts;
    int _sizePercent = 100;
    Color _tint{1, 1, 1, 0};
    float _tintStrength = 0.4f;
};

} // namespace Korvane::Tools
