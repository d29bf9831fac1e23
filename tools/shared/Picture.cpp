/*
 * Edits pictures that are kept in memory as rows of Color32, the top row first, and converts them
 * from and to file formats. ReadPicture() turns the decoder's rows over into that order, and the
 * writers pass the rows on as they are. Cover(), Uncover() and TakeSmallOver() change the picture
 * itself, while Cropped(), Blurred() and Scaled() return a new one. Uncover() and TakeSmallOver()
 * both find connected pixels with PieceAt(), which needs one `isSeen` for the whole search. Png()
 * and SmallPng() share WritePng(); SmallPng() first reduces the colours with a Palette.
 */
#include "tools/shared/Picture.h"

#include <png.h>

#include <bit>
#include <cstdio>
// jpeglib.h needs the types of <cstdio>.
#include <jpeglib.h>

#include "engine/draw/PictureFile.h"
#include "tools/shared/Curve.h"
#include "tools/shared/Lines.h"
#include "tools/shared/ReadText.h"

DESCRIBE(tools::Piece, FIELDS(name, rect))

namespace tools {

namespace {

// Red, green, blue and alpha.
using Bytes = uint8_t __attribute__((ext_vector_type(4)));
using Ints = int __attribute__((ext_vector_type(4)));
using Longs = int64_t __attribute__((ext_vector_type(4)));
using Floats = float __attribute__((ext_vector_type(4)));

template <class Parts>
Parts PartsOf(const Color32& color) {
    // The cast needs a Color32 of exactly four bytes in the order r, g, b, a. The wider parts
    // leave room for sums and products that a byte can't hold.
    return __builtin_convertvector(std::bit_cast<Bytes>(color), Parts);
}

}  // namespace

// Mixes the four pixels whose centres surround the point. Centres lie at half pixels, hence the
// 0.5: with width 4, uv.x = 0.5 gives x = 1.5, so columns 1 and 2 count half each. uv.y grows
// upwards but rows grow downwards, hence 1 - uv.y.
Color Picture::Sample(Vector2 uv, bool repeats) const {
    // A plain int() rounds towards zero, so a negative fraction needs one less: -0.5 becomes 0 - 1
    // = -1.
    const auto down = [](float at) { return int(at) - (at < int(at)); };  // faster than std::floor
    if (repeats) uv = {uv.x - float(down(uv.x)), uv.y - float(down(uv.y))};
    const float x = uv.x * width - 0.5f, y = (1 - uv.y) * height - 0.5f;
    const int left = down(x), top = down(y);
    const float right = x - left, below = y - top;
    // Without repetition, the border pixels continue outwards. With it, uv was reduced to one tile
    // before, so an index is at most one step outside and a single shift by `size` is enough: with
    // size 4, -1 becomes 3 and 4 becomes 0.
    const auto inside = [repeats](int at, int size) {
        if (!repeats) return std::clamp(at, 0, size - 1);
        return at + (at < 0 ? size : at < size ? 0 : -size);
    };
    const auto at = [&](int column, int row) { return PartsOf<Floats>(At(inside(column, width), inside(row, height))); };
    const Floats upper = at(left, top) * (1 - right) + at(left + 1, top) * right;
    const Floats lower = at(left, top + 1) * (1 - right) + at(left + 1, top + 1) * right;
    const Floats mean = (upper * (1 - below) + lower * below) * (1 / 255.0f);
    return {mean[0], mean[1], mean[2], mean[3]};
}

// Lays `top` over this picture with its upper left corner at (x, y), which may be negative; what
// hangs over the borders is left out. `row` and `column` count in `top`.
void Picture::Cover(const Picture& top, int x, int y) {
    const int left = std::max(0, -x), right = std::min(top.width, width - x);
    for (int row = std::max(0, -y); row < std::min(top.height, height - y); ++row)
        for (int column = left; column < right; ++column) {
            const Color32 over = top.pixels[size_t(row) * top.width + column];
            if (over.a == 0) continue;
            Color32& under = pixels[size_t(row + y) * width + column + x];
            if (over.a == 255) {
                under = over;
                continue;
            }
            if (under.a == 255) {
                // Adding 127 rounds to the nearest value. 200 with alpha 128 over 100 gives (25600
                // + 12700 + 127) / 255 = 150. The products are ints, so they don't overflow a
                // byte.
                const auto blend = [&](uint8_t o, uint8_t u) { return uint8_t((o * over.a + u * (255 - over.a) + 127) / 255); };
                under = {blend(over.r, under.r), blend(over.g, under.g), blend(over.b, under.b), 255};
                continue;
            }
            // What lies below shows only through the part that `over` leaves free. If both are
            // half opaque, a = 0.5, b = 0.25 and sum = 0.75, so 200 over 100 becomes 125 / 0.75,
            // about 167. The sum can't be 0, because over.a is at least 1 here.
            const float a = over.a / 255.0f, b = under.a / 255.0f * (1 - a), sum = a + b;
            const auto mix = [&](uint8_t o, uint8_t u) { return uint8_t(std::lround((o * a + u * b) / sum)); };
            under = {mix(over.r, under.r), mix(over.g, under.g), mix(over.b, under.b), uint8_t(std::lround(sum * 255))};
        }
}

// The visible pixels that are connected with this one, without those already seen. Stops after `most`.
static std::vector<std::pair<int, int>> PieceAt(const Picture& picture, int x, int y, std::vector<bool>& isSeen, size_t most) {
    // Both the result and the queue of the search: pixels are appended while the loop walks along
    // it. It stays empty if the first pixel is transparent, outside or already seen.
    std::vector<std::pair<int, int>> piece;
    const auto visit = [&](int column, int row) {
        if (column < 0 || row < 0 || column >= picture.width || row >= picture.height || !picture.At(column, row).a) return;
        // An element of a vector<bool> is a proxy, so `auto` still refers to the bit in `isSeen`,
        // and the assignment below marks the pixel there.
        auto isKnown = isSeen[size_t(row) * picture.width + column];
        if (!isKnown) piece.emplace_back(column, row);
        isKnown = true;
    };
    visit(x, y);
    // The size is tested before up to four neighbours are added, so the result can have slightly
    // more than `most` pixels. Callers must compare with <, not with ==.
    for (size_t i = 0; i < piece.size() && piece.size() < most; ++i) {
        // A copy, because visit() can make the vector move its elements.
        const auto [column, row] = piece[i];
        visit(column - 1, row);
        visit(column + 1, row);
        visit(column, row - 1);
        visit(column, row + 1);
    }
    return piece;
}

static constexpr size_t LargestPiece = 12000;  // pixels; what is larger isn't a small piece

// Makes the picture fainter around a face, with a soft edge between the two distances. Small
// pieces that reach into the inner circle vanish entirely, including their pixels outside it, so
// that no faint scraps remain.
void Picture::Uncover(const FacePlace& face) {
    // Distances from the face's middle, relative to its size, where pixels begin and cease to be transparent.
    constexpr float Inner = 0.36f, Outer = 0.52f;
    const float reach = Outer * face.size;
    std::vector<bool> isSeen(pixels.size());
    for (int row = std::max(0, int(face.middle.y - reach)); row < std::min(height, int(face.middle.y + reach) + 1); ++row)
        for (int column = std::max(0, int(face.middle.x - reach)); column < std::min(width, int(face.middle.x + reach) + 1); ++column) {
            const float distance = Maths::Length(Vector2(float(column), float(row)) - face.middle) / face.size;
            Color32& pixel = At(column, row);
            if (!pixel.a || distance > Outer) continue;
            if (distance < Inner) {
                // Shared marks keep the pixels of one piece from starting the same search again.
                const auto piece = PieceAt(*this, column, row, isSeen, LargestPiece);
                if (piece.size() < LargestPiece)
                    for (const auto& [x, y] : piece) At(x, y).a = 0;
            }
            // The factor rises from 0.12 at the inner distance to 1 at the outer one, so alpha 255
            // falls to 30 in the middle. `pixel` is a reference: if its piece was just erased, its
            // alpha is 0 here and stays so.
            pixel.a = uint8_t(pixel.a * (0.12f + 0.88f * SmoothStep(Inner, Outer, distance)));
        }
}

// Moves small pieces out of this picture into a new one of the same size, at the same place. A
// piece goes if any of its visible pixels lies over a visible one of `figure`, whose column 0 is
// at column `x` here and whose top row is at the top.
Picture Picture::TakeSmallOver(const Picture& figure, int x) {
    Picture taken(width, height);
    std::vector<bool> isSeen(pixels.size());
    for (int row = 0; row < std::min(height, figure.height); ++row)
        for (int column = std::max(0, x); column < std::min(width, x + figure.width); ++column) {
            if (!At(column, row).a || !figure.At(column - x, row).a || isSeen[size_t(row) * size_t(width) + size_t(column)]) continue;
            // The limit is the whole picture, so the search finds the full piece and marks all of
            // it; its size can then be compared with LargestPiece.
            const auto piece = PieceAt(*this, column, row, isSeen, pixels.size());
            if (piece.size() < LargestPiece)
                for (const auto& [right, below] : piece) taken.At(right, below) = std::exchange(At(right, below), {});
        }
    return taken;
}

// The cut may reach beyond the picture; only the shared part is copied. With width 5, x = -2 and
// 10 columns, left = 2 and right = 7, so the five pixels land in columns 2 to 6.
Picture Picture::Cropped(int x, int y, int columns, int rows) const {
    Picture part(columns, rows);
    const int left = std::max(0, -x), right = std::min(columns, width - x);
    // `left < right` keeps a cut entirely beside the picture from forming addresses outside it.
    for (int row = std::max(0, -y); row < std::min(rows, height - y) && left < right; ++row)
        std::copy_n(&At(x + left, y + row), right - left, &part.At(left, row));
    return part;
}

// Replaces each pixel by the mean of its neighbours in the same line. nextPixel, nextLine: distances in `pixels`.
static void BlurLines(std::vector<Color32>& pixels, int lines, int nextLine, int length, int nextPixel, int reach) {
    const int count = 2 * reach + 1;
    // The pixels are overwritten in place, so the means must come from a copy. It has `reach`
    // extra pixels on both sides and one more, which the last step of the sum below reads.
    std::vector<Ints> line(size_t(length + count));  // with its first and last pixel repeated
    for (int i = 0; i < lines; ++i) {
        Color32* const first = &pixels[size_t(i) * size_t(nextLine)];
        for (int k = 0; k < int(line.size()); ++k) line[size_t(k)] = PartsOf<Ints>(first[std::clamp(k - reach, 0, length - 1) * nextPixel]);
        Ints sum{};
        for (int k = 0; k < count; ++k) sum += line[size_t(k)];
        for (int k = 0; k < length; ++k) {
            const Ints mean = sum / count;
            first[k * nextPixel] = {uint8_t(mean[0]), uint8_t(mean[1]), uint8_t(mean[2]), 255};
            // Moves the window on by one pixel: the next enters and the first leaves. The time
            // therefore doesn't depend on `reach`.
            sum += line[size_t(k + count)] - line[size_t(k)];
        }
    }
}

// Blurring rows and then columns gives the mean of a square at far less cost than visiting the
// square for each pixel. The result is opaque, because BlurLines() sets each alpha to 255.
Picture Picture::Blurred(int reach) const {
    Picture soft = *this;
    for (int i = 0; i < 2; ++i) {  // twice, which looks softer
        BlurLines(soft.pixels, height, width, width, 1, reach);
        BlurLines(soft.pixels, width, 1, height, width, reach);
    }
    return soft;
}

// Each new pixel is the mean of the area that it covers in the old picture, where partly covered
// pixels count by their share. From 5 columns to 2, stepX is 2.5: the first takes columns 0 and 1
// fully and half of column 2.
Picture Picture::Scaled(int columns, int rows) const {
    if (columns == width && rows == height) return *this;
    Picture small(columns, rows);
    const float stepX = float(width) / columns, stepY = float(height) / rows;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const float left = column * stepX, right = left + stepX, top = row * stepY, bottom = top + stepY;
            Floats sums{};  // colours are weighted by alpha
            float total = 0;
            for (int y = int(top); y < std::min<int>(height, int(std::ceil(bottom))); ++y)
                for (int x = int(left); x < std::min<int>(width, int(std::ceil(right))); ++x) {
                    const float share =
                        (std::min(right, x + 1.0f) - std::max(left, float(x))) * (std::min(bottom, y + 1.0f) - std::max(top, float(y)));
                    Floats parts = PartsOf<Floats>(At(x, y));
                    const float alpha = share * parts[3];
                    // With 1 in place of alpha, the multiplication below makes sums[3] the sum of
                    // the weights, by which the colours are divided later.
                    parts[3] = 1;
                    sums += parts * alpha;
                    total += share;
                }
            // Nothing visible was covered, and the divisions below would be by zero.
            if (sums[3] <= 0) continue;
            const auto byte = [](float value) { return uint8_t(std::clamp(value + 0.5f, 0.0f, 255.0f)); };
            // Transparent pixels lower the alpha but don't tint the colour: an opaque red and a
            // transparent pixel in equal shares give full red with alpha 128.
            small.At(column, row) = {byte(sums[0] / sums[3]), byte(sums[1] / sums[3]), byte(sums[2] / sums[3]), byte(sums[3] / total)};
        }
    return small;
}

// `write` sets the kind of picture, and writes its rows.
static std::string WritePng(int compression, const std::function<void(png_structp, png_infop)>& write) {
    // libpng hands its output to the function below in portions, which are appended here. `write`
    // must call png_write_info() before its rows, and write all of them, before png_write_end()
    // closes the file.
    std::string bytes;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_set_write_fn(
        png, &bytes,
        [](png_structp file, png_bytep data, size_t size) {
            static_cast<std::string*>(png_get_io_ptr(file))->append(reinterpret_cast<const char*>(data), size);
        },
        nullptr);
    png_set_compression_level(png, compression);
    write(png, info);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return bytes;
}

std::string Picture::Png() const {
    const bool isOpaque = std::ranges::all_of(pixels, [](const Color32& pixel) { return pixel.a == 255; });
    return WritePng(4, [&](png_structp png, png_infop info) {
        png_set_IHDR(png, info, width, height, 8, isOpaque ? PNG_COLOR_TYPE_RGB : PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                     PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
        png_set_filter(png, 0, PNG_FILTER_SUB | PNG_FILTER_UP | PNG_FILTER_PAETH);
        png_write_info(png, info);
        // The rows in memory have four bytes per pixel even where the file gets three; this makes
        // libpng skip the fourth.
        if (isOpaque) png_set_filler(png, 0, PNG_FILLER_AFTER);
        for (int row = 0; row < height; ++row) png_write_row(png, reinterpret_cast<png_const_bytep>(&At(0, row)));
    });
}

namespace {

// At most 256 colours, which replace all colours of a picture.
struct Palette {
    std::vector<png_color> colors;
    std::vector<png_byte> alphas;
    // The colour's index for each CellOf(); while the constructor counts pixels, an index in `cells` + 1.
    std::vector<int> numbers = std::vector<int>(1 << 18);

    // Keeps the upper 5 bits of each colour and 3 of alpha, 18 in all, which is the size of
    // `numbers`. (200, 100, 50, 255) gives 25, 12, 6 and 7, so cell 207927. Fully transparent
    // pixels share cell 0, whatever their colour.
    static int CellOf(const Color32& c) { return c.a == 0 ? 0 : ((c.r >> 3) << 13) | ((c.g >> 3) << 8) | ((c.b >> 3) << 3) | (c.a >> 5); }
    explicit Palette(const std::vector<Color32>& pixels);
};

struct Cell {  // nearly equal colours
    int place, count = 0;
    Ints sums{}, means{};
};

struct Box {  // a group of similar cells
    size_t first, last;
    int part = 0;      // red, green, blue or alpha, whichever varies most
    double worth = 0;  // the range of that part * sqrt(number of pixels)

    // A box is the range from `first` up to, not including, `last` in the list of cells. Its worth
    // stays 0 if all means are equal, as with a single cell; such a box is never divided. A range
    // of 40 among 100 pixels is worth 400, more than a range of 100 among 4, worth 200.
    Box(const std::vector<Cell*>& cells, size_t first, size_t last) : first(first), last(last) {
        Ints least = Ints{} + 255, most{};
        int count = 0;
        for (size_t i = first; i < last; ++i) {
            least = __builtin_elementwise_min(least, cells[i]->means);
            most = __builtin_elementwise_max(most, cells[i]->means);
            count += cells[i]->count;
        }
        for (int k = 0; k < 4; ++k) {
            const double found = double(most[k] - least[k]) * std::sqrt(double(count));
            if (found <= worth) continue;
            worth = found;
            part = k;
        }
    }
};

// Sorts the box's cells by the part that varies most. Returns the first cell behind the middle.
size_t Divide(std::vector<Cell*>& cells, const Box& box) {
    // Only this box's range is reordered, so the other boxes stay valid. `place` decides between
    // equal means, which keeps the result the same on each run.
    std::sort(cells.begin() + box.first, cells.begin() + box.last,
              [&](const Cell* a, const Cell* b) { return std::pair(a->means[box.part], a->place) < std::pair(b->means[box.part], b->place); });
    int64_t sum = 0, count = 0;
    for (size_t i = box.first; i < box.last; ++i) {
        sum += int64_t(cells[i]->means[box.part]) * cells[i]->count;
        count += cells[i]->count;
    }
    // Divides at the mean over all pixels, compared as products to avoid rounding. Both halves
    // keep at least one cell. Means 10, 20 and 90 with 3, 1 and 2 pixels have the sum 230 and the
    // count 6: 20 * 6 < 230, so the third cell begins the second half.
    size_t middle = box.first + 1;
    while (middle + 1 < box.last && cells[middle]->means[box.part] * count < sum) ++middle;
    return middle;
}

// Keeps dividing the group with the highest worth, up to 256 groups.
Palette::Palette(const std::vector<Color32>& pixels) {
    std::vector<Cell> cells;
    for (const Color32& pixel : pixels) {
        int& number = numbers[CellOf(pixel)];
        // 0 means that this cell has no entry yet, which is why the stored index is one higher.
        if (!number) {
            cells.push_back({CellOf(pixel)});
            number = int(cells.size());
        }
        Cell& cell = cells[number - 1];
        ++cell.count;
        if (pixel.a) cell.sums += PartsOf<Ints>(pixel);
    }
    // The pointers are taken only now, since `cells` no longer grows and its elements stay where
    // they are.
    std::vector<Cell*> used;
    for (Cell& cell : cells) {
        cell.means = cell.sums / cell.count;
        used.push_back(&cell);
    }
    std::vector<Box> boxes{{used, 0, used.size()}};
    while (boxes.size() < 256) {
        const auto widest = std::ranges::max_element(boxes, {}, &Box::worth);
        if (widest->worth <= 0) break;
        // `last` is read before the box is replaced by its first half. The second half is appended
        // after that, because appending can invalidate `widest`.
        const size_t middle = Divide(used, *widest), last = widest->last;
        *widest = {used, widest->first, middle};
        boxes.emplace_back(used, middle, last);
    }
    for (const Box& box : boxes) {
        Longs sums{};
        int64_t count = 0;
        for (size_t i = box.first; i < box.last; ++i) {
            // A box can unite many cells, so its sums need 64 bits.
            sums += __builtin_convertvector(used[i]->sums, Longs);
            count += used[i]->count;
            // From here on the entry is the index of the palette colour, which is appended below.
            // Cells that the picture doesn't use keep 0, so a palette only suits the pixels it was
            // made from.
            numbers[used[i]->place] = int(colors.size());
        }
        const Longs mean = sums / count;
        colors.push_back({png_byte(mean[0]), png_byte(mean[1]), png_byte(mean[2])});
        alphas.push_back(png_byte(mean[3]));
    }
}

}  // namespace

// Stores one byte per pixel, an index into at most 256 colours, so nearly equal colours can merge.
// Png() keeps the exact ones.
std::string Picture::SmallPng() const {
    const Palette palette(pixels);
    return WritePng(5, [&](png_structp png, png_infop info) {  // higher levels take longer and make files only a few percent smaller
        png_set_IHDR(png, info, width, height, 8, PNG_COLOR_TYPE_PALETTE, PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
        png_set_PLTE(png, info, palette.colors.data(), int(palette.colors.size()));
        png_set_tRNS(png, info, palette.alphas.data(), int(palette.alphas.size()), nullptr);
        png_write_info(png, info);
        std::vector<png_byte> row(width);
        for (int y = 0; y < height; ++y) {
            for (int x = 0; x < width; ++x) row[x] = png_byte(palette.numbers[Palette::CellOf(At(x, y))]);
            png_write_row(png, row.data());
        }
    });
}

// Alpha is ignored, as the format has none: a transparent pixel appears with whatever colour it
// stores.
std::string Picture::Jpeg(int quality) const {
    jpeg_compress_struct file;
    jpeg_error_mgr errors;
    file.err = jpeg_std_error(&errors);
    jpeg_create_compress(&file);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // libjpeg allocates the buffer and can replace it as it grows; `bytes` and `size` are final
    // only after jpeg_finish_compress(). The caller must free it.
    jpeg_mem_dest(&file, &bytes, &size);
    file.image_width = width;
    file.image_height = height;
    file.input_components = 3;
    file.in_color_space = JCS_RGB;
    // Needs the colour space set above, and must come before the quality and the coding, which it
    // would otherwise reset.
    jpeg_set_defaults(&file);
    jpeg_set_quality(&file, quality, true);
    file.optimize_coding = true;
    jpeg_start_compress(&file, true);
    std::vector<uint8_t> line(size_t(width) * 3);
    // jpeg_write_scanlines() advances next_scanline, so the loop needs no counter of its own.
    while (file.next_scanline < file.image_height) {
        for (int x = 0; x < width; ++x) {
            const Color32& c = At(x, int(file.next_scanline));
            line[x * 3] = c.r;
            line[x * 3 + 1] = c.g;
            line[x * 3 + 2] = c.b;
        }
        JSAMPROW row = line.data();
        jpeg_write_scanlines(&file, &row, 1);
    }
    jpeg_finish_compress(&file);
    std::string result(reinterpret_cast<char*>(bytes), size);
    jpeg_destroy_compress(&file);
    free(bytes);
    return result;
}

JsonPart Pieces(const std::vector<Piece>& pieces) { return {{"sprites", pieces}}; }

// A missing file and one that can't be decoded raise the same error.
Picture ReadPicture(const std::string& file) {
    const auto bytes = ReadFile(file);
    const auto data = bytes ? DecodePicture({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()}) : std::nullopt;
    if (!data) throw std::runtime_error("there is no picture " + file);
    Picture picture(data->width, data->height);
    const size_t row = size_t(picture.width) * sizeof(Color32);
    // The decoder's first row is the lowest one: with height 3, its row 0 goes to row 2.
    for (int y = 0; y < picture.height; ++y) std::memcpy(&picture.At(0, picture.height - 1 - y), &data->rgba[size_t(y) * row], row);
    return picture;
}

Color FromHex(std::string_view text) {
    const auto color = ColorOf(text);
    if (!color) throw std::runtime_error("\"" + std::string(text) + "\" is not a colour; write it as #RRGGBB");
    return *color;
}

std::string ToHex(Color color) {
    // Room for '#', six digits and the final zero. Alpha is left out.
    char text[8];
    const Color32 c = Maths::ToColor32(color);
    std::snprintf(text, sizeof text, "#%02X%02X%02X", c.r, c.g, c.b);
    return text;
}

}  // namespace tools
