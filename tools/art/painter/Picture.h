// A picture in linear light, and how it becomes one for the screen.
#pragma once
#include <cstdio>
#include <vector>

#include "Maths.h"

struct Picture {
    int width, height;
    std::vector<Vec>   colour;
    std::vector<float> alpha;

    Picture(int width, int height) : width(width), height(height), colour(width * height), alpha(width * height, 1) {}

    /// What is brighter than the screen can show spills over its surroundings.
    void Glow(int across, int down, float gain) {
        std::vector<Vec> a(colour.size()), b(colour.size());
        for (size_t i = 0; i < a.size(); i++) a[i] = {fmaxf(0, colour[i].x - .7f), fmaxf(0, colour[i].y - .7f), fmaxf(0, colour[i].z - .7f)};
        for (int pass = 0; pass < 6; pass++, a.swap(b)) {
            bool rows = pass % 2;
            int  reach = rows ? across : down, length = rows ? width : height, lines = rows ? height : width, step = rows ? 1 : width;
#pragma omp parallel for
            for (int line = 0; line < lines; line++) {
                size_t start = size_t(line) * (rows ? width : 1);
                auto   at = [&](int i) { return a[start + size_t(i < 0 ? 0 : i >= length ? length - 1 : i) * step]; };
                Vec    sum;
                for (int i = -reach; i <= reach; i++) sum = sum + at(i);
                for (int i = 0; i < length; i++) {
                    b[start + size_t(i) * step] = sum * (1.f / (2 * reach + 1));
                    sum = sum + at(i + reach + 1) - at(i - reach);
                }
            }
        }
        for (size_t i = 0; i < a.size(); i++) colour[i] = colour[i] + a[i] * gain;
    }

    /// Brings all brightness into the range of the screen, as film does, and strengthens the colours a little.
    void Develop(float exposure) {
        auto film = [&](float x) { return x = fmaxf(x * exposure, 0), Clamp(x * (2.51f * x + .03f) / (x * (2.43f * x + .59f) + .14f)); };
        for (Vec& c : colour) {
            c = {film(c.x), film(c.y), film(c.z)};
            c = Mix(Vec(Dot(c, {.25f, .65f, .1f})), c, 1.08f);
        }
    }

    bool Save(const char* file) const {
        FILE* out = fopen(file, "wb");
        if (!out) return false;
        auto byte = [&](float v) { fputc(int(255 * Clamp(v) + .5f), out); };
        for (size_t i = 0; i < colour.size(); i++) byte(Encoded(colour[i].x)), byte(Encoded(colour[i].y)), byte(Encoded(colour[i].z)), byte(alpha[i]);
        return fclose(out) == 0;
    }
};
