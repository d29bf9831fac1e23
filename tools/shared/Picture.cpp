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

Color Picture::Sample(Vector2 place, bool repeats) const {
    const auto down = [](float at) { return int(at) - (at < int(at)); };  // faster than std::floor
    if (repeats) place = {place.x - float(down(place.x)), place.y - float(down(place.y))};
    const float x = place.x * width - 0.5f, y = (1 - place.y) * height - 0.5f;
    const int left = down(x), top = down(y);
    const float right = x - left, below = y - top;
    using Parts = float __attribute__((ext_vector_type(4)));
    const auto at = [&](int column, int row) {
        if (repeats) column += column < 0 ? width : column < width ? 0 : -width, row += row < 0 ? height : row < height ? 0 : -height;
        else column = std::clamp(column, 0, width - 1), row = std::clamp(row, 0, height - 1);
        using Bytes = uint8_t __attribute__((ext_vector_type(4)));
        return __builtin_convertvector(std::bit_cast<Bytes>(At(column, row)), Parts);
    };
    const Parts upper = at(left, top) * (1 - right) + at(left + 1, top) * right;
    const Parts lower = at(left, top + 1) * (1 - right) + at(left + 1, top + 1) * right;
    const Parts mean = (upper * (1 - below) + lower * below) * (1 / 255.0f);
    return {mean[0], mean[1], mean[2], mean[3]};
}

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
                const auto blend = [&](uint8_t o, uint8_t u) { return uint8_t((o * over.a + u * (255 - over.a) + 127) / 255); };
                under = {blend(over.r, under.r), blend(over.g, under.g), blend(over.b, under.b), 255};
                continue;
            }
            const float a = over.a / 255.0f, b = under.a / 255.0f * (1 - a), sum = a + b;
            const auto mix = [&](uint8_t o, uint8_t u) { return uint8_t(std::lround((o * a + u * b) / sum)); };
            under = {mix(over.r, under.r), mix(over.g, under.g), mix(over.b, under.b), uint8_t(std::lround(sum * 255))};
        }
}

void Picture::Uncover(const FacePlace& face) {
    const float reach = 0.52f * face.size;
    constexpr size_t largest = 12000;  // pixels; what is larger becomes transparent only before the face
    std::vector<std::pair<int, int>> piece;
    std::vector<bool> isSeen(pixels.size());
    const auto visit = [&](int column, int row) {
        if (column < 0 || row < 0 || column >= width || row >= height || !At(column, row).a || isSeen[size_t(row) * width + column]) return;
        isSeen[size_t(row) * width + column] = true, piece.emplace_back(column, row);
    };
    for (int row = std::max(0, int(face.middle.y - reach)); row < std::min(height, int(face.middle.y + reach) + 1); ++row)
        for (int column = std::max(0, int(face.middle.x - reach)); column < std::min(width, int(face.middle.x + reach) + 1); ++column) {
            const float away = Maths::Length(Vector2(float(column), float(row)) - face.middle) / face.size;
            Color32& pixel = At(column, row);
            if (!pixel.a || away > 0.52f) continue;
            if (away < 0.36f) {
                piece.clear();
                visit(column, row);
                for (size_t i = 0; i < piece.size() && piece.size() < largest; ++i) {
                    const auto [x, y] = piece[i];
                    visit(x - 1, y), visit(x + 1, y), visit(x, y - 1), visit(x, y + 1);
                }
                if (!piece.empty() && piece.size() < largest)
                    for (const auto& [x, y] : piece) At(x, y).a = 0;
            }
            pixel.a = uint8_t(pixel.a * (0.12f + 0.88f * SmoothStep(0.36f, 0.52f, away)));
        }
}

Picture Picture::Cropped(int x, int y, int columns, int rows) const {
    Picture part(columns, rows);
    const int left = std::max(0, -x), right = std::min(columns, width - x);
    for (int row = std::max(0, -y); row < std::min(rows, height - y) && left < right; ++row)
        std::copy_n(&At(x + left, y + row), right - left, &part.At(left, row));
    return part;
}

Picture Picture::Blurred(int reach) const {
    Picture soft = *this;
    const auto pass = [reach](Picture& from, int lines, int length, int across, int along) {
        std::vector<Color32> line(size_t(length) + size_t(reach) * 2 + 1);
        for (int i = 0; i < lines; ++i) {
            Color32* const first = &from.pixels[size_t(i) * size_t(across)];
            for (int k = 0; k < int(line.size()); ++k) line[size_t(k)] = first[std::clamp(k - reach, 0, length - 1) * along];
            int sums[3] = {};
            const auto add = [&](const Color32& color, int sign) { sums[0] += sign * color.r, sums[1] += sign * color.g, sums[2] += sign * color.b; };
            const int width = 2 * reach + 1;
            for (int k = 0; k < width; ++k) add(line[size_t(k)], 1);
            for (int k = 0; k < length; ++k) {
                first[k * along] = {uint8_t(sums[0] / width), uint8_t(sums[1] / width), uint8_t(sums[2] / width), 255};
                add(line[size_t(k)], -1), add(line[size_t(std::min(k + width, int(line.size()) - 1))], 1);
            }
        }
    };
    for (int i = 0; i < 2; ++i) pass(soft, height, width, width, 1), pass(soft, width, height, 1, width);
    return soft;
}

Picture Picture::Scaled(int columns, int rows) const {
    if (columns == width && rows == height) return *this;
    Picture small(columns, rows);
    const float stepX = float(width) / columns, stepY = float(height) / rows;
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const float left = column * stepX, right = left + stepX, top = row * stepY, bottom = top + stepY;
            float sums[4] = {}, total = 0;
            for (int y = int(top); y < std::min<int>(height, int(std::ceil(bottom))); ++y)
                for (int x = int(left); x < std::min<int>(width, int(std::ceil(right))); ++x) {
                    const float share = (std::min(right, x + 1.0f) - std::max(left, float(x))) * (std::min(bottom, y + 1.0f) - std::max(top, float(y)));
                    const Color32& c = At(x, y);
                    const float alpha = share * c.a;
                    sums[0] += c.r * alpha, sums[1] += c.g * alpha, sums[2] += c.b * alpha, sums[3] += alpha;
                    total += share;
                }
            if (sums[3] <= 0) continue;
            const auto byte = [](float value) { return uint8_t(std::clamp(value + 0.5f, 0.0f, 255.0f)); };
            small.At(column, row) = {byte(sums[0] / sums[3]), byte(sums[1] / sums[3]), byte(sums[2] / sums[3]), byte(sums[3] / total)};
        }
    return small;
}

// `write` sets the kind of picture, and writes its rows.
static std::string WritePng(int compression, const std::function<void(png_structp, png_infop)>& write) {
    std::string bytes;
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_set_write_fn(png, &bytes, [](png_structp file, png_bytep data, size_t size) {
        static_cast<std::string*>(png_get_io_ptr(file))->append(reinterpret_cast<const char*>(data), size);
    }, nullptr);
    png_set_compression_level(png, compression);
    write(png, info);
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
    return bytes;
}

std::string Picture::Png() const {
    const bool isOpaque = std::ranges::all_of(pixels, [](const Color32& pixel) { return pixel.a == 255; });
    return WritePng(6, [&](png_structp png, png_infop info) {
        png_set_IHDR(png, info, width, height, 8, isOpaque ? PNG_COLOR_TYPE_RGB : PNG_COLOR_TYPE_RGBA, PNG_INTERLACE_NONE,
                     PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
        png_set_filter(png, 0, PNG_FILTER_SUB | PNG_FILTER_UP | PNG_FILTER_PAETH);
        png_write_info(png, info);
        if (isOpaque) png_set_filler(png, 0, PNG_FILLER_AFTER);
        for (int row = 0; row < height; ++row) png_write_row(png, reinterpret_cast<png_const_bytep>(&At(0, row)));
    });
}

namespace {

// At most 256 colours, which replace all colours of a picture.
struct Palette {
    std::vector<png_color> colors;
    std::vector<png_byte> alphas;
    std::vector<int> numbers = std::vector<int>(1 << 18);  // the colour's index for each CellOf(); while the constructor counts pixels, an index in `cells` + 1

    static int CellOf(const Color32& c) { return c.a == 0 ? 0 : ((c.r >> 3) << 13) | ((c.g >> 3) << 8) | ((c.b >> 3) << 3) | (c.a >> 5); }
    explicit Palette(const std::vector<Color32>& pixels);
};

struct Cell {  // nearly equal colours
    int place, count = 0;
    int sums[4] = {}, means[4] = {};
};

struct Box {  // a group of similar cells
    size_t first, last;
    int part = 0;      // red, green, blue or alpha, whichever varies most
    double worth = 0;  // the range of that part * sqrt(number of pixels)

    Box(const std::vector<Cell*>& cells, size_t first, size_t last) : first(first), last(last) {
        int count = 0;
        for (size_t i = first; i < last; ++i) count += cells[i]->count;
        for (int k = 0; k < 4; ++k) {
            int least = 255, most = 0;
            for (size_t i = first; i < last; ++i) least = std::min(least, cells[i]->means[k]), most = std::max(most, cells[i]->means[k]);
            if (const double found = double(most - least) * std::sqrt(double(count)); found > worth) worth = found, part = k;
        }
    }
};

// Keeps dividing the group with the highest worth, up to 256 groups.
Palette::Palette(const std::vector<Color32>& pixels) {
    std::vector<Cell> cells;
    for (const Color32& pixel : pixels) {
        const int place = CellOf(pixel);
        int& number = numbers[place];
        if (!number) cells.push_back({place}), number = int(cells.size());
        Cell& cell = cells[number - 1];
        ++cell.count;
        if (pixel.a) cell.sums[0] += pixel.r, cell.sums[1] += pixel.g, cell.sums[2] += pixel.b, cell.sums[3] += pixel.a;
    }
    std::vector<Cell*> used;
    for (Cell& cell : cells) {
        for (int part = 0; part < 4; ++part) cell.means[part] = cell.sums[part] / cell.count;
        used.push_back(&cell);
    }
    std::vector<Box> boxes{{used, 0, used.size()}};
    while (boxes.size() < 256) {
        const auto widest = std::ranges::max_element(boxes, {}, &Box::worth);
        if (widest->worth <= 0) break;
        const Box box = *widest;
        std::sort(used.begin() + box.first, used.begin() + box.last, [&](const Cell* a, const Cell* b) {
            return std::pair(a->means[box.part], a->place) < std::pair(b->means[box.part], b->place);
        });
        int64_t sum = 0, count = 0;
        for (size_t i = box.first; i < box.last; ++i) sum += int64_t(used[i]->means[box.part]) * used[i]->count, count += used[i]->count;
        size_t middle = box.first + 1;
        while (middle + 1 < box.last && used[middle]->means[box.part] * count < sum) ++middle;
        *widest = {used, box.first, middle};
        boxes.emplace_back(used, middle, box.last);
    }
    for (const Box& box : boxes) {
        int64_t sums[4] = {}, count = 0;
        for (size_t i = box.first; i < box.last; ++i) {
            for (int part = 0; part < 4; ++part) sums[part] += used[i]->sums[part];
            count += used[i]->count;
            numbers[used[i]->place] = int(colors.size());
        }
        colors.push_back({png_byte(sums[0] / count), png_byte(sums[1] / count), png_byte(sums[2] / count)});
        alphas.push_back(png_byte(sums[3] / count));
    }
}

}  // namespace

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

std::string Picture::Jpeg(int quality) const {
    jpeg_compress_struct file;
    jpeg_error_mgr errors;
    file.err = jpeg_std_error(&errors);
    jpeg_create_compress(&file);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&file, &bytes, &size);
    file.image_width = width;
    file.image_height = height;
    file.input_components = 3;
    file.in_color_space = JCS_RGB;
    jpeg_set_defaults(&file);
    jpeg_set_quality(&file, quality, true);
    file.optimize_coding = true;
    jpeg_start_compress(&file, true);
    std::vector<uint8_t> line(size_t(width) * 3);
    while (file.next_scanline < file.image_height) {
        for (int x = 0; x < width; ++x) {
            const Color32& c = At(x, int(file.next_scanline));
            line[x * 3] = c.r, line[x * 3 + 1] = c.g, line[x * 3 + 2] = c.b;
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

Picture ReadPicture(const std::string& file) {
    const auto bytes = ReadFile(file);
    const auto data = bytes ? DecodePicture({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()}) : std::nullopt;
    if (!data) throw std::runtime_error("there is no picture " + file);
    Picture picture(data->width, data->height);
    const size_t row = size_t(picture.width) * sizeof(Color32);
    for (int y = 0; y < picture.height; ++y) std::memcpy(&picture.At(0, picture.height - 1 - y), &data->rgba[size_t(y) * row], row);
    return picture;
}

Color FromHex(std::string_view text) {
    const auto color = ColorOf(text);
    if (!color) throw std::runtime_error("\"" + std::string(text) + "\" is not a colour; write it as #RRGGBB");
    return *color;
}

std::string ToHex(Color color) {
    char text[8];
    const Color32 c = Maths::ToColor32(color);
    std::snprintf(text, sizeof text, "#%02X%02X%02X", c.r, c.g, c.b);
    return text;
}

}  // namespace tools
