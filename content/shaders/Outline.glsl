// A mesh's outline: its back faces, moved outwards.
#pragma depth write
#pragma cull front

uniform float _Width;

#pragma vertex
void Vertex() {
    position += normal * _Width;
    color = inTint;
}

#pragma fragment
vec4 Fragment() { return Finish(vec4(1.0)); }
