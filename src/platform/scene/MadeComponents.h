#pragma once

class Component;

// Called for each component once it belongs to its object, and before it wakes; none by default.
extern void (*onComponentMade)(Component& component);
