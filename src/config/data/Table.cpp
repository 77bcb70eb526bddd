#include "config/data/Table.h"

Table::Table(const TypeInfo& row, void* rows, void* owner, void (*destroy)(void*), size_t count, size_t size)
    : row_(&row), rows_(std::shared_ptr<void>(owner, destroy), rows), count_(count), size_(size)
{
}
