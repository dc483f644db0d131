#pragma once

/// How fast a core is, compared with the machine on which the budgets were set. It takes a fifth of a second.
///
/// It counts the processor time of short rounds on all cores, and only the fastest of them. So it is steady within a
/// few percent even while other programs run, or while a virtual machine shares some of its cores.
double MeasureCoreSpeed();
