#pragma once
#include "engine/render/textures/Texture.h"
#include <string>

namespace Engine {

/// Writes a picture into a PNG file, without its alpha. Throws if that fails.
void SavePng(const Texture& picture, const std::string& file);

/// Lays pictures out as one, in rows from the top left, and scales them down so that it is at most 2,000 pixels wide.
Texture ContactSheet(std::span<const Texture> pictures);

} // namespace Engine
