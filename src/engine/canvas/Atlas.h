// One texture for everything that was painted, so that a whole screen is drawn at once.
#pragma once

#include "engine/canvas/Paint.h"

namespace engine {

/// A painting's place in the texture.
struct Cell {
    int16_t  x = 0, y = 0, width = 0, height = 0;                  ///< width 0: there is nothing to see
    int16_t  left = 0, top = 0, below = 0, middle = 0, upper = 0;  ///< as in Painting
    uint32_t innerTop = 0, innerBottom = 0;

    Rect Place() const {
        return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(width), static_cast<float>(height)};
    }
};

class Atlas {
public:
    /// Finds room; none if the texture is full.
    std::optional<Cell> Add(const Painting& painting);
    /// Forgets everything, to begin anew in the same or twice the size.
    void Restart(bool grow);
    /// Brings what was added to the card.
    void Upload();

    unsigned Texture() const { return texture; }
    float    Size() const { return static_cast<float>(size); }
    /// Grows with each restart: cells of an older one are void.
    int Generation() const { return generation; }

private:
    struct Shelf {
        int y, height, used;
    };
    struct Fresh {
        Cell   cell;
        size_t first;
    };

    static constexpr int  FirstSize = 1024, LargestSize = 4096;
    int                   size = 0, generation = 0, bottom = 0;
    unsigned              texture     = 0;
    int                   textureSize = 0;
    std::vector<Shelf>    shelves;
    std::vector<Fresh>    fresh;
    std::vector<uint32_t> pixels;  // of the fresh ones
};

}  // namespace engine
