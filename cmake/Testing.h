// What nearly every test uses, compiled once.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "cmake/Ground.h"
