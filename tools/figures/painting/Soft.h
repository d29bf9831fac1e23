// A strongly blurred picture, for what varies slowly.
#pragma once
#include <algorithm>
#include <vector>

#include "tools/rooms/Tone.h"

namespace tools::figures {

// Keeps a slowly varying tone in cells of 8 by 8 pixels and gives it back as smooth rows of full
// width. The constructor samples `of` and blurs the cells; Row then only blends between the
// middles of neighbouring cells. Every call of Row writes into the same buffer, so threads can't
// share an object.
class Soft {
public:
    static constexpr int Step = 8;
    // reach 0: `of` itself is smooth, and isn't blurred.
    template <class Of>
    Soft(int width, int height, int reach, Of&& of)
        : columns_((width + Step - 1) / Step), rows_((height + Step - 1) / Step), cells_(size_t(columns_) * rows_),
          row_(size_t(columns_ + 1) * Step) {
        for (int row = 0; row < rows_; ++row)
            for (int column = 0; column < columns_; ++column) {
                const auto at = [&](int right, int below) {
                    // Cells at the right and lower edges may reach beyond the picture, so the last
                    // pixel is repeated: with a width of 20, the third cell asks for 19 instead of
                    // 21.
                    return of(std::min(column * Step + right, width - 1), std::min(row * Step + below, height - 1));
                };
                cells_[size_t(row) * columns_ + column] = reach ? (at(1, 1) + at(5, 1) + at(1, 5) + at(5, 5)) * 0.25f : at(3, 3);
            }
        if (!reach) return;
        // Three even blurs in a row come close to a Gaussian one. The reach counts cells, so 2
        // averages 5 cells, or 40 pixels, in each pass.
        for (int pass = 0; pass < 3; ++pass) {
            for (int row = 0; row < rows_; ++row) Blur(&cells_[size_t(row) * columns_], columns_, 1, reach);
            for (int column = 0; column < columns_; ++column) Blur(&cells_[column], rows_, columns_, reach);
        }
    }
    // The picture's row y, until the next call.
    const Tone* Row(int y) {
        // Counted from the middles of the cells: y = 12 gives 1.0625, mostly row 1 and a little of
        // row 2. The upper limit keeps `lower` within the cells.
        const float down = std::clamp((y + 0.5f) / Step - 0.5f, 0.0f, rows_ - 1.001f), below = down - int(down);
        const Tone *upper = &cells_[size_t(down) * columns_], *lower = upper + columns_;
        Tone left = Blend(upper[0], lower[0], below);
        std::fill_n(row_.begin(), Step / 2, left);
        for (int column = 1; column < columns_; ++column) {
            const Tone right = Blend(upper[column], lower[column], below), step = (right - left) / Step;
            Tone* const to = &row_[column * Step - Step / 2];
            for (int i = 0; i < Step; ++i) to[i] = left + step * (i + 0.5f);
            left = right;
        }
        // Beyond the last middle there is nothing to blend with, so its tone goes on, as the first
        // one does at the left.
        std::fill(row_.begin() + (columns_ * Step - Step / 2), row_.end(), left);
        return row_.data();
    }

private:
    // Blurs a row or a column. step: from one of its cells to the next
    static void Blur(Tone* first, int length, int step, int reach) {
        std::vector<Tone> line(length);
        // A copy, because the cells are overwritten while the sum still needs their old tones.
        for (int i = 0; i < length; ++i) line[i] = first[size_t(i) * step];
        const auto at = [&](int i) { return line[std::clamp(i, 0, length - 1)]; };
        Tone sum = 0;
        for (int i = -reach; i <= reach; ++i) sum += at(i);
        for (int i = 0; i < length; ++i) {
            first[size_t(i) * step] = sum / float(2 * reach + 1);
            // The window slides by one cell, so the time doesn't grow with the reach. Ends are
            // repeated: with reach 1, the cells 0, 0, 6 become 0, 2, 4.
            sum += at(i + reach + 1) - at(i - reach);
        }
    }
    int columns_, rows_;
    std::vector<Tone> cells_, row_;
};

}  // namespace tools::figures
