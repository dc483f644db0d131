#pragma once
#include "engine/render/Painter.h"
#include <functional>
#include <optional>
#include <semaphore>
#include <thread>

namespace Engine {

/// Threads that wait for work of which everybody can take a piece.
class Crew {
public:
    Crew();
    ~Crew();
    /// Runs `work` on all of them and here, up to the end.
    void Do(const std::function<void()>& work);

private:
    const std::function<void()>* _work = nullptr; // none: they go home
    std::counting_semaphore<> _begun{0}, _done{0};
    std::vector<std::thread> _threads;
};

struct Patch;
struct PixelArea;

/// Draws what a painter has taken up onto a bitmap.
class Printer {
public:
    Printer();
    ~Printer();
    /// Over a ground of one colour. Leaves the drawing empty.
    void Print(DrawList& drawList, std::uint32_t ground, Bitmap& onto);

private:
    void MeasureGroups(DrawList& drawList, vec2 size) const;
    void DrawRows(const DrawList& drawList, Bitmap& onto, const PixelArea& rows);

    std::optional<Crew> _crew;   // from the first drawing on
    std::vector<Patch> _patches; // one for each image of the drawing
    std::vector<Bitmap> _layers; // on which groups are drawn, by their depth
};

} // namespace Engine
