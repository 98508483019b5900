// A city where cooking costs nothing, for tests that count every crown.
#pragma once

#include "tests/ContentFolder.h"

inline const ContentFolder& WithFreeFood(const ContentFolder& content) {
    content.Write("Tables/items.tsv", "location\titem\tusage\n"
                                      "\t\tFood\n"
                                      "City\tPorridge\t25\n"
                                      "City\tStew\t45\n"
                                      "City\tCloth\n");
    return content;
}
