// What nearly every test uses, compiled once.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Standard.h"
