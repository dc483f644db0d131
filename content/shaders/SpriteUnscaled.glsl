// SpriteTinted, for a quad whose texels lie on whole pixels and need no filtering. Its uvTransform leads to texels.
vec4 Fragment() { return texelFetch(MainSampler, ivec2(uv * uvTransform.xy + uvTransform.zw), 0) * tint; }

#pragma variant 4x4
#pragma variant 3x3
#pragma variant 3x4
#pragma variant 4x3
