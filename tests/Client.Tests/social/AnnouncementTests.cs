using Xunit;

namespace Client.Tests.social;

public class AnnouncementTests
{
    [Theory]
    [InlineData("[Content]1|5[Title]A[/Title]a[/Content][Content] 2 |x|7[Title]B[/Title]b[/Content]", "5 A a, 0 B b")]
    [InlineData("[Content]1|1|-1[Title]A[/Title]a[/Content][Content]1|2|all[Title]B[/Title]b[/Content][Content]1|3|8[Title]C[/Title]c[/Content]", "1 A a, 2 B b")]
    [InlineData("1|4[Title]Outside[/Title]o[Content]1|1[Title]A[/Title]a[Title]cut[/Content]", "4 Outside o, 1 A a")]
    [InlineData("[Content]1[Title]No sort[/Title]a[/Content][Content]1|1 no title[/Content]", "")]
    [InlineData(null, "")]
    public void AChannelSeesItsOwnAndTheCommonOnes(string? text, string seen) =>
        Assert.Equal(seen,
            string.Join(", ", AnnData.Read(text, 7).Select(one => $"{one.nSort} {one.strTitle} {one.strContent}")));
}
