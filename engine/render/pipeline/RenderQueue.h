#pragma once
#include "engine/math/Math.h"
#include <span>
#include <string>
#include <vector>

namespace Engine {

class Camera;
class Canvas;
class Light;
class Painter;
class Renderer;
class RenderGroup;
class SceneObject;

/// What the scenes hold for rendering: collected once a frame, then sorted and drawn for each camera.
class RenderQueue {
public:
    void Collect(const SceneObject& root);
    std::size_t size() const { return _entries.size(); }
    std::span<const Camera* const> baseCameras() const { return _cameras; }
    /// At most `count` of the lights that the camera sees, the nearest first. Valid until the next call.
    std::span<const Light* const> NearestLights(const Camera& camera, std::size_t count);
    void Draw(Painter& painter, const Camera& camera);

private:
    /// A renderer, or a canvas that stands in the scene.
    struct Entry {
        const SceneObject* object;
        Renderer* renderer = nullptr;
        const RenderGroup* asGroup = nullptr;
        const Canvas* canvas = nullptr;
        mat4 toWorld{1};
        int group = -1;                  // the entry that draws it; -1: it is sorted on its own
        float alpha = 1, worldAlpha = 1; // the first is relative to its group
        int sortingLayer = 0, order = 0;
    };
    /// What an object inherits from its ancestors.
    struct Inherited {
        int group = -1;
        float alpha = 1, worldAlpha = 1;
        bool inCanvas = false;
    };
    struct Sorted {
        int sortingLayer, order;
        bool transparent;
        float nearness;
        int entry;
        auto operator<=>(const Sorted&) const = default;
    };

    void Collect(const SceneObject& object, Inherited inherited);
    void Add(Renderer& renderer, const Inherited& inherited);
    int SortingLayerOf(const std::string& name);
    void DrawShadows(Painter& painter, const Camera& camera) const;
    /// `correction` is applied to its transform, unless it is null.
    void DrawEntry(Painter& painter, const Camera& camera, int index, const mat4* correction) const;
    void DrawGroup(Painter& painter, const Camera& camera, int index, const mat4& toWorld,
                   const mat4* correction) const;

    std::vector<Entry> _entries; // in hierarchy order
    std::vector<int> _members;   // the entries in groups, sorted by group, then in drawing order
    std::vector<Sorted> _sorted;
    std::vector<const Camera*> _cameras;
    std::vector<const Light*> _lights;
    std::vector<std::string> _sortingLayers; // empty until a renderer names one
};

} // namespace Engine
