/*
 * Checks the arithmetic, indexing, text, comparison and hash of a 2x2 matrix of doubles, and then
 * the writing of binary files through Utils.
 */
#include "live/core/Matrix2x2d.h"

#include <stdexcept>

#include "gtest/gtest.h"
#include "live/core/Utils.h"

namespace Ovra::Live {

using TestDoubleVector::Matrix2x2d;
using TestDoubleVector::Vector2d;

TEST(Matrix2x2d, MultipliesInvertsAndConverts) {
    Matrix2x2d m{1, 2, 3, 5};
    EXPECT_EQ(m * m.GetInv(), Matrix2x2d::unit);
    EXPECT_EQ(m * Matrix2x2d(0, 1, 1, 0), Matrix2x2d(2, 1, 5, 3));
    // The determinant is 1 * 4 - 2 * 2 = 0, and the answer to that is the zero matrix, not an
    // exception.
    EXPECT_EQ(Matrix2x2d(1, 2, 2, 4).GetInv(), Matrix2x2d::zero);
    // As a column: 1 * 1 + 2 * 10 = 21 and 3 * 1 + 5 * 10 = 53. As a row: 1 * 1 + 10 * 3 = 31 and
    // 1 * 2 + 10 * 5 = 52.
    const Vector2d column = m * Vector2d{1, 10}, row = Vector2d{1, 10} * m;
    EXPECT_EQ(column.x, 21);
    EXPECT_EQ(column.y, 53);
    EXPECT_EQ(row.x, 31);
    EXPECT_EQ(row.y, 52);
    Matrix2x2d made = Matrix2x2d::CreateFromConversion({1, 2}, {-1, 1}, m * Vector2d{1, 2}, m * Vector2d{-1, 1});
    for (int i = 0; i < 4; ++i) EXPECT_NEAR((made[{i / 2, i % 2}]), (m[{i / 2, i % 2}]), 1e-12) << i;
    EXPECT_THROW((m[{0, 2}]), std::out_of_range);
    EXPECT_THROW((m[{-1, 0}]), std::out_of_range);
    EXPECT_EQ(m.ToString(), "(1.000, 2.000, 3.000, 5.000)");
}

TEST(Matrix2x2d, ComparesLooselyOrToTheBit) {
    const Matrix2x2d m{0, 0, 0, 1}, near{1e-20, 0, 0, 1};
    EXPECT_TRUE(m == near);
    EXPECT_FALSE(m.Equals(near));
    EXPECT_NE(m.GetHashCode(), near.GetHashCode());
    EXPECT_EQ(uint32_t(Matrix2x2d(1, 0, 0, 0).GetHashCode()), 0x3FF00000u);
    // These are the bits 0x3FF00000 of 1.0 shifted left and right by eight, so the hash depends on
    // an element's place.
    EXPECT_EQ(uint32_t(Matrix2x2d(0, 1, 0, 0).GetHashCode()), 0xF0000000u | 0x003FF000u);
}

TEST(Utils, SavesOnlyWhereThereIsAFolder) {
    const std::string path = Utils::getSaveFilePath("utils-test.bin");
    // The explicit length 3 keeps the zero byte, at which a plain C string would end.
    EXPECT_TRUE(Utils::saveBinary(std::string_view("a\0b", 3), path));
    EXPECT_EQ(Files::Read(path), std::string("a\0b", 3));
    Files::Delete(path);
    EXPECT_FALSE(Utils::saveBinary("x", Utils::getSaveFilePath("utils-none/x.bin")));
    EXPECT_FALSE(Files::FolderExists(Utils::getSaveFilePath("utils-none")));
}

}  // namespace Ovra::Live
