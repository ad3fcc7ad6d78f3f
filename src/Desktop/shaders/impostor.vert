layout(location = 0) in vec3 aPlace;
layout(location = 1) in vec2 aUv;

out vec2 vUv;
out float vAir;

void main() {
    vUv = aUv;
    float fog = clamp((dot(aPlace - eye.xyz, forward.xyz) - fogLight.w) * forward.w, 0.0, 1.0);
    vAir = fog * (2.0 - fog) * 0.93;
    gl_Position = viewProjection * vec4(aPlace, 1.0);
}
