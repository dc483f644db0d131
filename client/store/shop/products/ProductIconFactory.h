#pragma once
#include <memory>
#include <string>

namespace Engine {
struct Sprite;
} // namespace Engine

namespace Korvane::Client {

class IProductIconFactory {
public:
    virtual ~IProductIconFactory() = default;
    /// Null when there is no icon of that name.
    virtual std::shared_ptr<const Engine::Sprite> Create(const std::string& icon) const = 0;
};

class ResourceProductIconFactory : public IProductIconFactory {
public:
    std::shared_ptr<const Engine::Sprite> Create(const std::string& icon) const override;
};

} // namespace Korvane::Client
