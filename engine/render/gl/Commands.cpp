/*
 * Records OpenGL calls as commands that run later on the render thread, with their arguments
 * captured by value. Only `Finish` waits for them.
 */
#include "engine/render/gl/Commands.h"
#include "engine/render/gl/RenderThread.h"
#include <GLES3/gl3.h>

namespace Engine::Gl {

void SetUp() {
    Enqueue([] {
        // `glClear` obeys the scissor test, so `Clear` relies on it staying enabled.
        glEnable(GL_SCISSOR_TEST);
        glDisable(GL_DITHER);
        glDepthFunc(GL_LEQUAL);
    });
}

void SetViewport(const Rect& pixels) {
    Enqueue([pixels] { glViewport(pixels.min.x, pixels.min.y, pixels.size.x, pixels.size.y); });
}

void SetScissor(const Rect& pixels) {
    Enqueue([pixels] { glScissor(pixels.min.x, pixels.min.y, pixels.size.x, pixels.size.y); });
}

void Clear(const Rect& pixels, const Color& color) {
    SetScissor(pixels);
    Enqueue([color] {
        // With the depth mask off, as a previous draw may have left it, `glClear` would not touch
        // the depth.
        glDepthMask(GL_TRUE);
        glClearColor(color.r, color.g, color.b, color.a);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    });
}

void ReleaseCompiler() {
    Enqueue([] { glReleaseShaderCompiler(); });
}

void Finish() {
    EnqueueAndWait([] { glFinish(); });
}

} // namespace Engine::Gl
